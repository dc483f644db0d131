#include "client/main/settings/UiActionAnalytics.h"
#include "tests/client/Game.h"

namespace Korvane::Client {
using namespace testing;

using SessionAnalyticsTest = Installation;

TEST_F(SessionAnalyticsTest, FlushesAnalyticsOnQuit) {
    {
        Game game(data, gateway);
        game.Wait(12);
        for (int i = 0; i < 3; ++i) GetService<IUiActionAnalytics>().LogSettingsVisited();
        game.world.Quit(); // the last frame still completes
        game.world.Frame(0.03);
    }
    std::vector<std::string> reported;
    for (const auto& event : gateway.AnalyticsEvents()) reported.push_back(event.Name);
    ASSERT_GE(reported.size(), 4u);
    reported.erase(reported.begin(), reported.end() - 4);
    EXPECT_THAT(reported, ElementsAre("settings_visited", "settings_visited", "settings_visited", "session_ended"));
}

} // namespace Korvane::Client
