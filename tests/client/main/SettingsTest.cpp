#include "client/foundation/scenes/ISceneService.h"
#include "client/widgets/controls/ToggleButton.h"
#include "common/data/Files.h"
#include "common/http/HttpTransport.h"
#include "engine/audio/SoundEngine.h"
#include "engine/ui/controls/Slider.h"
#include "tests/client/main/HubTest.h"
#include <set>

namespace Korvane::Client {
using namespace testing;
using Model::FeatureGateState;

static HttpResponse Fetch(const std::string& url) { return HttpTransport(url, std::chrono::seconds(20)).Send({url}); }

struct SettingsTest : HubTest {
    SceneObject& Row(std::string_view name) { return *ui().Current()->object().Find(name); }
    void TapSwitch(std::string_view row) { TapAt(ScreenCenter(*Row(row).Find("Switch"))); }
    /// The switch and the slider.
    std::pair<bool, float> Shown(std::string_view row) {
        return {Row(row).GetInChildren<ToggleButton>()->IsOn(), Row(row).GetInChildren<Slider>()->value()};
    }
    std::string Stored() { return ReadFile(data.path / "preferences").value_or(""); }

    void ExpectLinkAnswers(std::string_view button) {
        Tap(button);
        ASSERT_EQ(openedUrls.size(), 1u) << button;
        const auto page = Fetch(openedUrls[0]);
        EXPECT_EQ(page.Status, 200) << openedUrls[0];
        EXPECT_TRUE(pages.insert(page.Body).second) << button << " opens the page of another button";
        openedUrls.clear();
    }
    std::set<std::string> pages;
};

TEST_F(SettingsTest, SliderIsHeardAtEachStepAndWrittenWhenItIsLetGo) {
    Begin();
    TapAndWait("SettingsButton");
    const auto corners = Row("Music").Find("Slider")->WorldCorners();
    const auto at = [&](float volume) { return vec2(glm::mix(corners[0].x, corners[2].x, volume), corners[0].y + 40); };
    const auto before = Stored();
    Touch(Touch::Phase::Began, at(0.99f));
    for (int step = 0; step <= 100; ++step) {
        const float volume = 0.9f - step * 0.005f;
        Touch(Touch::Phase::Moved, at(volume));
        ASSERT_NEAR(SoundEngine::Get().Parameter("MusicVol"), volume, 0.001f);
    }
    EXPECT_EQ(Stored(), before);
    Touch(Touch::Phase::Ended, at(0.4f));
    EXPECT_NEAR(json::parse(Stored()).at("MusicVol").to_number<float>(), 0.4f, 0.001f);
}

using SettingsRestartTest = Installation;

TEST_F(SettingsRestartTest, VolumeIsHeardAndShownAfterARestart) {
    const auto openMusicSlider = [](App& app) {
        app.Tap("SettingsButton");
        app.Wait(0.7);
        return GetService<IUiService>().Current()->object().Find("Music")->GetInChildren<Slider>();
    };
    {
        App first(data, gateway);
        first.EnterHub();
        first.DragFrom(App::ScreenCenter(openMusicSlider(first)->object()), {0, 0});
    }
    App second(data, gateway);
    second.WaitFor(UiId::MainScreen);
    second.Wait(1);
    EXPECT_NEAR(SoundEngine::Get().Parameter("MusicVol"), 0.5f, 0.01f);
    EXPECT_NEAR(openMusicSlider(second)->value(), 0.5f, 0.01f);
}

TEST_F(SettingsTest, SwitchAndSliderFollowEachOther) {
    Begin();
    Tap("SettingsButton");
    Wait(0.2);
    TapSwitch("Effects"); // too early
    Wait(0.5);
    EXPECT_THAT(Shown("Effects"), Pair(true, 1));
    TapSwitch("Effects");
    EXPECT_THAT(Shown("Effects"), Pair(false, 0));
    EXPECT_THAT(Shown("Music"), Pair(true, 1));
    EXPECT_EQ(SoundEngine::Get().Parameter("SfxVol"), 0);
    DragFrom(ScreenCenter(*Row("Effects").Find("Slider")), {0, 0});
    EXPECT_THAT(Shown("Effects"), Pair(true, FloatNear(0.5f, 0.01f)));

    TapAndWait("Close");
    TapAndWait("SettingsButton");
    EXPECT_THAT(Shown("Effects"), Pair(true, FloatNear(0.5f, 0.01f)));
}

TEST_F(SettingsTest, GearReturnsHoweverTheDialogEnds) {
    Begin();
    const std::function<void()> endings[] = {[&] { Tap("Close"); }, [&] { Press(Key::Escape); },
                                             [] { ui().CloseUntilRoot(); }};
    for (const auto& end : endings) {
        DoubleTap("SettingsButton");
        EXPECT_FALSE(Sees("SettingsButton"));
        end();
        Wait(0.5);
        EXPECT_EQ(Topmost(), UiId::MainScreen);
        See("SettingsButton");
    }
}

TEST_F(SettingsTest, EveryLinkOpensItsOwnPage) {
    BeginWith({.featureGates = {{"GoodbyeMessage", FeatureGateState::Unlocked}}});
    for (const auto* link : {"MoreInfo", "Transfer"}) ExpectLinkAnswers(link);
    TapAndWait("Close");
    TapAndWait("SettingsButton");
    for (const auto* link : {"Chat", "Videos", "Friends", "Support"}) ExpectLinkAnswers(link);
    TapAndWait("Rights");
    for (const auto* link : {"Privacy", "Licence", "OpenSource"}) ExpectLinkAnswers(link);
    Press(Key::Escape);
    Wait(0.5);
    See("Support");

    for (const auto* name : {"nowhere", "_head", "..%2Fpages%2Fsupport"})
        EXPECT_EQ(Fetch(gateway->PlatformAddress() + "pages/" + name).Status, 404) << name;
}

TEST_F(SettingsTest, FarewellComesOnceInARun) {
    BeginWith({.featureGates = {{"GoodbyeMessage", FeatureGateState::Unlocked}}});
    EXPECT_EQ(Topmost(), UiId::GoodbyeMessageDialog);
    TapAndWait("Close");
    GetService<ISceneService>().LoadScene(SceneNames::Main);
    Wait(2);
    EXPECT_EQ(Topmost(), UiId::MainScreen);
}

} // namespace Korvane::Client
