#include "client/services/battlepass/BattlePassService.h"
#include "client/services/nodes/MapNodeService.h"
#include "client/services/quests/DailyQuestService.h"
#include "combat_engine/recording/CombatResult.h"
#include "model/resources/Loot.h"
#include "model/rewards/BattlePass.h"
#include "model/rewards/DailyQuests.h"
#include "tests/client/PlaySession.h"

namespace Korvane::Client {
using Sandbox::NewPlayer;
using std::chrono::days, std::chrono::hours;

using DailyResetTest = ServicesTest;

TEST_F(DailyResetTest, DailyAndMonthlyStateResetsAtMidnight) {
    // From the last of January to the first of February.
    const Sandbox::LocalGateway gateway{{.seed = 1, .player = NewPlayer().Finished("meadow_01")}};
    PlaySession game(data, gateway, days(30) + hours(23));
    auto& nodes = GetService<MapNodeService>();
    auto& quests = GetService<DailyQuestService>();
    auto& pass = GetService<BattlePassService>();

    game.Await(nodes.QuickLootAsync("meadow_01", 5));
    game.Await(quests.LoadDailyQuestStatusAsync());
    game.Await(quests.ClaimRewards("CampaignDungeonCompleted"));
    game.Await(pass.NotifyScoreChanged());
    EXPECT_EQ(nodes.Get("meadow_01")->RemainingDailyCount.Value(), 0);
    EXPECT_TRUE(quests.IsDailyQuestClaimed("CampaignDungeonCompleted"));
    EXPECT_TRUE(quests.IsClaimable("QuickCombatCompleted"));
    EXPECT_EQ(pass.GetCurrentBattlePass()->ValidFor.Month, 1);
    EXPECT_GT(pass.GetScore(), 0);

    game.clock.Advance(hours(1));
    const auto expectNewDay = [&] {
        EXPECT_FALSE(quests.IsDailyQuestClaimed("CampaignDungeonCompleted"));
        EXPECT_EQ(quests.GetDailyQuestStatus("CampaignDungeonCompleted"), 0);
        EXPECT_FALSE(quests.IsClaimable("QuickCombatCompleted"));
        EXPECT_EQ(pass.GetCurrentBattlePass()->ValidFor.Month, 2);
        EXPECT_EQ(pass.GetScore(), 0);
    };
    expectNewDay(); // before any request
    game.Await(nodes.UpdateCountsOfNewDayAsync());
    game.Await(quests.LoadDailyQuestStatusAsync());
    game.Await(quests.LoadDailyQuestClaimedAsync());
    expectNewDay();
    EXPECT_EQ(nodes.Get("meadow_01")->RemainingDailyCount.Value(), 5);
}

} // namespace Korvane::Client
