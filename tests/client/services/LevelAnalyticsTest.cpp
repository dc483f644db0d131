#include "client/foundation/state/GlobalStateService.h"
#include "client/services/analytics/ILevelStateAnalytics.h"
#include "client/services/islands/IslandService.h"
#include "model/map/Island.h"
#include "tests/client/Game.h"

namespace Korvane::Client {
using namespace testing;

using LevelAnalyticsTest = Installation;

TEST_F(LevelAnalyticsTest, LogsLevelStartAndFinish) {
    Game game(data, gateway);
    auto& analytics = GetService<ILevelStateAnalytics>();
    analytics.LogLevelStarted(false); // no current island: dropped without an exception
    auto& islands = GetService<IIslandService>();
    islands.CurrentIslandId = islands.GetCampaignIslands().front()->Id;
    GetService<GlobalStateService>().CurrentDungeonIdState.Update("meadow_01");
    analytics.LogLevelStarted(false);
    analytics.LogLevelFinished(false, LevelStateEventOutCome::Lose, 0);
    game.Wait(12);

    std::vector<std::string> reported;
    for (const auto& [name, parameters, time] : gateway.AnalyticsEvents())
        if (const auto* outcome = parameters.Get("level_out_come"))
            reported.push_back(name + " " + parameters.at("level_type") + " " + parameters.at("level_id") + " " +
                               *outcome +
                               (parameters.contains("hero_survived") ? " " + parameters.at("hero_survived") : ""));
    EXPECT_THAT(reported,
                ElementsAre("level_started Regular meadow_01 None", "level_finished Regular meadow_01 Lose 0"));
}

} // namespace Korvane::Client
