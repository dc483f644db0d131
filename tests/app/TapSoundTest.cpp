#include "client/foundation/screens/IUiService.h"
#include "engine/audio/SoundEngine.h"
#include "engine/ui/controls/Slider.h"
#include "tests/client/HandPlayer.h"
#include "tests/client/map/DungeonUiTest.h"

namespace Korvane::Client {

struct TapSoundTest : DungeonUiTest {
    /// Expects exactly one click sound between the press and the release's frame.
    void ExpectClick(std::string_view what, vec2 pixel) {
        const std::string mark = "tap on " + std::string(what);
        SoundEngine::Get().AddLogEntry(mark);
        TapAt(pixel);
        const auto& log = SoundEngine::Get().logEntries();
        const auto isClick = [](const std::string& line) { return line.starts_with("UI_Default_Button on"); };
        EXPECT_EQ(std::count_if(std::ranges::find(log, mark), log.end(), isClick), 1) << what;
    }
    void ExpectClick(std::string_view what, double secondsAfter = 1) {
        ExpectClick(what, TapPoint(what));
        Wait(secondsAfter);
    }
};

TEST_F(TapSoundTest, EveryKindOfControlClicksOnce) {
    Begin();
    Wait(3);
    ExpectClick("SettingsButton");
    ExpectClick("a slider",
                ScreenCenter(GetService<IUiService>().Current()->object().GetInChildren<Slider>()->object()));
    Press(Key::Escape);
    Wait(1);
    ExpectClick("PlayButton", 3);
    ExpectClick("meadow_02"); // locked
    ExpectClick("meadow_01", 3);
    ExpectClick("Start", 2);
    ExpectClick("Ready");
    const HandPlayer hand{*this};
    WaitUntil("the hand is dealt", [&] { return !hand.Cards().empty() && hand.CanAct(); });
    ExpectClick("a card", hand.PixelOf(0));
}

} // namespace Korvane::Client
