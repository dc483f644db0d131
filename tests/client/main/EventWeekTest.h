#pragma once
#include "tests/client/HandPlayer.h"
#include "tests/client/store/ShopTest.h"
#include <fstream>
#include <regex>

namespace Korvane::Client {
using namespace std::chrono_literals;

/// Plays at a chosen time of the events' week, on game data that the test may change first.
struct EventWeekTest : ShopTest {
    // From the clock's start, a Tuesday at midnight. The socks run until Friday noon, the pantry from Thursday.
    static constexpr TimeSpan WednesdayNoon = 36h, ThursdayNoon = 60h, FridayNoon = 84h;

    /// Replaces every match in a file of the test's own copy of `tests/data/`.
    void ChangeData(const std::string& file, const std::string& pattern, const std::string& replacement) {
        if (!exists(OwnData()))
            std::filesystem::copy("tests/data", OwnData(), std::filesystem::copy_options::recursive);
        std::ifstream input(OwnData() / file);
        const std::string text(std::istreambuf_iterator<char>(input), {});
        ASSERT_TRUE(std::regex_search(text, std::regex(pattern))) << pattern;
        std::ofstream(OwnData() / file) << std::regex_replace(text, std::regex(pattern), replacement);
    }
    /// The same for the gateway's replies to a path, for data that the gateway itself would not accept.
    void ChangeReplies(const std::string& path, const std::string& pattern, const std::string& replacement) {
        _replyChanges[path].emplace_back(pattern, replacement);
    }

    void BeginAt(TimeSpan time, NewPlayer player = NewPlayer().Level(3)) {
        clock.Advance(time);
        Sandbox::GatewayOptions options{.seed = 1, .player = std::move(player)};
        if (exists(OwnData())) options.extraData = {OwnData()};
        gateway.emplace(std::move(options));
        for (const auto& [path, changes] : _replyChanges)
            gateway->Rewrite(path, [changes](std::string body) {
                for (const auto& [pattern, replacement] : changes)
                    body = std::regex_replace(body, pattern, replacement);
                return body;
            });
        Start(data, *gateway);
        EnterHub();
        Wait(1);
    }

    void OpenLevels() {
        TapAndWait("The Great Sock Tide");
        TapAndWait("GoButton");
        ASSERT_EQ(Topmost(), UiId::EventLevelSelectionScreen);
    }
    /// Plays from the battle preparation until the hub is back.
    void WinTheBattle() {
        Tap("Ready");
        HandPlayer hand{*this};
        hand.PlayToTheEnd();
        ASSERT_TRUE(App::IsOpen(UiId::VictoryScreen));
        hand.LeaveEndScreens();
        WaitFor(UiId::MainScreen);
        Wait(6);
        GoBackTo(UiId::MainScreen);
    }
    /// Closes rewards, level-ups and whatever else lies above.
    void GoBackTo(UiId id) {
        for (int tries = 0; tries < 10 && Topmost() != id; ++tries) {
            Press(Key::Escape);
            Wait(2);
        }
    }

private:
    std::filesystem::path OwnData() const { return _folder.path / "data"; }
    TempFolder _folder;
    std::map<std::string, std::vector<std::pair<std::regex, std::string>>> _replyChanges;
};

} // namespace Korvane::Client
