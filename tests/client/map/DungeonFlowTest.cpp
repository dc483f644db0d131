#include "client/heroes/rewards/items/RewardItem.h"
#include "client/map/daily_limit/DungeonDailyLimitView.h"
#include "client/services/resources/IResourceFacade.h"
#include "client/services/resources/ResourceAssets.h"
#include "tests/client/HandPlayer.h"
#include "tests/client/map/DungeonUiTest.h"
#include "tests/client/store/StalledReply.h"
#include <gmock/gmock.h>

namespace Korvane::Client {
using Sandbox::NewPlayer;
using testing::Contains;
using testing::ElementsAre;
using testing::Pair;

/// From the map into a dungeon and back.
struct DungeonFlowTest : DungeonUiTest {
    static bool ListsReward(const std::string& resourceId) {
        return std::ranges::any_of(OnTop("Rewards").GetAllInChildren<Image>(),
                                   [&](const auto& image) { return image->sprite == LoadResourceIcon(resourceId); });
    }
    void WinTheBattle() {
        HandPlayer{*this}.PlayToTheEnd();
        ASSERT_TRUE(IsOpen(UiId::VictoryScreen));
        Wait(2.6);
        Tap("Continue");
    }
    /// Steps through the rewards and checks that each counts up to the balance. Returns their names and amounts.
    std::vector<std::pair<std::string, std::string>> CollectRewards() {
        std::vector<std::pair<std::string, std::string>> rewards;
        const auto resources = GetService<IResourceFacade>().GetAll();
        WaitFor(UiId::RewardsScreen);
        for (; Sees("NextReward") && rewards.size() < 10; Tap("NextReward")) {
            Wait(1.5);
            const auto name = rewards.emplace_back(TextOf("Name"), TextOf("Amount")).first;
            const auto resource = std::ranges::find(resources, name, [](auto& each) { return each.Blueprint->Name; });
            EXPECT_EQ(TextOf("Owned"), std::to_string(Has(resource->Blueprint->Id))) << name;
        }
        Wait(0.5);
        Tap("Continue");
        return rewards;
    }
};

TEST_F(DungeonFlowTest, TeamFightsInItsNewOrderAndBringsTheRewardsHome) {
    Begin(NewPlayer().Finished("meadow_01").Level(10).Owns("Bram", {.level = 8}).Owns("Fenna", {.level = 8}));
    EnterIsland();
    Tap("meadow_02");
    HearStory();
    EXPECT_EQ(TextOf("Title"), "The Lost Wheelbarrow");
    EXPECT_EQ(TextOf("Start/Amount"), "6");
    EXPECT_TRUE(ListsReward("currency_hard"));

    DoubleTap("Start");
    WaitFor(UiId::BattlePreparation);
    Tap("Slot1");
    Tap("Slot3");
    Wait(0.5);
    const auto energy = Has("energy_campaign");
    Tap("Ready");
    WaitFor(UiId::CombatHybrid);
    std::vector<std::string> team;
    for (const auto& hero : GetService<CombatService>().CombatModel.CurrentCombatants)
        if (hero->IsHero()) team.push_back(hero->Blueprint->AssetId);
    EXPECT_THAT(team, ElementsAre("Mogga", "Fenna", "Bram"));
    EXPECT_FALSE(IsOpen(UiId::DungeonInfoDialog) || IsOpen(UiId::BattlePreparation));

    WinTheBattle();
    const auto rewards = CollectRewards();
    EXPECT_THAT(rewards,
                testing::IsSupersetOf({Pair("Buttons", "+120"), Pair("Experience", "+22"), Pair("Sunbeads", "+5")}));
    EXPECT_THAT(rewards, Contains(testing::Key("Cocoa")));
    EXPECT_EQ(rewards.size(), 5u);
    EXPECT_EQ(Has("energy_campaign"), energy - 6);

    WaitFor(UiId::MainScreen);
    Wait(8); // the camera moves on to the next node
    Tap("meadow_02");
    WaitFor(UiId::DungeonInfoDialog);
    EXPECT_TRUE(ListsReward("currency_soft") && !ListsReward("currency_hard"));
}

TEST_F(DungeonFlowTest, BadgeOnTheMapFollowsAutomaticBattles) {
    Begin(NewPlayer().Finished("meadow_02").Level(10).Has("energy_campaign", 18));
    EnterIsland();
    const auto badge = Find("meadow_02")->GetInChildren<DungeonDailyLimitView>();
    EXPECT_EQ(badge->object().GetInChildren<Label>()->text, "5");
    Tap("meadow_02");
    WaitFor(UiId::DungeonInfoDialog);
    Tap("AutoBattle");
    WaitFor(UiId::MultiAutoBattleDialog);
    Tap("Fight");
    EXPECT_THAT(CollectRewards(), Contains(Pair("Buttons", "+180")));
    Wait(1);
    EXPECT_EQ(badge->object().GetInChildren<Label>()->text, "2");
    See("+9");
    Wait(2); // the stars fly
    EXPECT_EQ(Topmost(), UiId::MainScreen);
}

TEST_F(DungeonFlowTest, TapsWhileTheNewDaysCountsLoadOpenOneDialog) {
    Begin(NewPlayer().Finished("meadow_02").Level(15));
    EnterIsland();
    UseUpPlays("meadow_02");
    clock.Advance(std::chrono::days(1));
    const vec2 usedUp = TapPoint("meadow_02"), other = TapPoint("meadow_01");
    {
        StalledReply reply(*this, "node/daily/reset/counts");
        reply.Tap(usedUp);
        reply.WaitForRequest();
        EXPECT_TRUE(IsOpen(UiId::ShortSpinnerOverlay));
        reply.Tap(other);
        reply.Tap(usedUp);
    }
    WaitFor(UiId::DungeonInfoDialog);
    EXPECT_EQ(TextOf("Title"), "The Lost Wheelbarrow");
    Tap("Close");
    Wait(1);
    EXPECT_FALSE(IsOpen(UiId::DungeonInfoDialog));
}

} // namespace Korvane::Client
