#include "client/store/battlepass/purchase/BattlePassPurchaseViewLoader.h"
#include "client/store/battlepass/tiers/BattlePassListItemData.h"
#include "tests/client/HandPlayer.h"
#include "tests/client/store/ShopTest.h"
#include <fmt/format.h>

namespace Korvane::Client {

struct BattlePassScreenTest : ShopTest {
    static bool Shows(const std::string& partOfButton) {
        return In(UiId::MainScreen, "PassButton/" + partOfButton).ActiveInScene();
    }
};

TEST_F(BattlePassScreenTest, StarsOfABattleFoughtByHandLightTheButton) {
    Begin(NewPlayer()
              .Level(10)
              .Finished("meadow_03")
              .Has("energy_campaign", 200)
              .Owns("Bram", {.level = 10})
              .Owns("Fenna", {.level = 10})
              .Owns("Mogga", {.level = 10}));
    WinTwentySevenStars();
    EXPECT_EQ(HudText("PassButton/Progress/Text"), "27/30");
    EXPECT_FALSE(Shows("Pip") || Shows("Highlight"));

    TapAndWait("PlayButton");
    Wait(2);
    TapAndWait("meadow_04");
    for (int line = 0; line < 10 && Topmost() == UiId::DungeonStoryDialog; ++line) TapAndWait("GoOn");
    TapAndWait("Start");
    Tap("Ready");
    WaitFor(UiId::CombatHybrid);
    const HandPlayer hand{*this};
    hand.PlayToTheEnd();
    hand.LeaveEndScreens();
    WaitFor(UiId::StarCounterOverlay);
    See("+3");
    Wait(1.7);
    EXPECT_FALSE(IsOpen(UiId::StarCounterOverlay));
    TapAndWait("IslandHomeButton");
    Wait(2);
    EXPECT_EQ(HudText("PassButton/Progress/Text"), "30/30");
    EXPECT_TRUE(Shows("Pip") && Shows("Highlight"));
}

TEST_F(BattlePassScreenTest, StarsOpenTheFreeRewardAndThePassThePremiumOne) {
    Begin(Veteran());
    WinThirtyStars();
    EXPECT_TRUE(Shows("Pip"));
    const auto buttons = Has("currency_soft"), cocoa = Has("item_xp_potion");
    TapAndWait("PassButton");
    See("0/30"); // towards the second reward
    EXPECT_FALSE(In(UiId::BattlePass, "Tiers").children()[3].Find("StarMeter")->active()) << "the third";
    TapOn(PassReward(0, "Free"), 2);
    CloseRewards();
    EXPECT_EQ(Has("currency_soft"), buttons + 200);
    TapOn(PassReward(0, "Premium"));
    EXPECT_EQ(Has("item_xp_potion"), cocoa);

    DoubleTap("Activate");
    DoubleTap("Buy");
    TapOn(PassReward(0, "Premium"), 2);
    CloseRewards();
    EXPECT_EQ(Has("item_xp_potion"), cocoa + 15);
    EXPECT_FALSE(Sees("Activate"));
    GoBack();
    EXPECT_FALSE(Shows("Pip"));
    EXPECT_EQ(HudText("PassButton/Tier"), "2");
    EXPECT_THAT(Reported("battlepass_visit", {"location"}), testing::ElementsAre("Main Screen Button"));
    EXPECT_THAT(Reported("battlepass_reward_claimed",
                         {"index", "item_category", "stars", "reward_type", "reward_amount", "sc"}),
                testing::ElementsAre(fmt::format("0 free 30 currency_soft 200 {}", buttons),
                                     fmt::format("0 premium 30 item_xp_potion 15 {}", buttons + 200)));

    TapAndWait("PassButton");
    Pass(std::chrono::days(31));
    EXPECT_TRUE(TextOf(UiId::BattlePass, "Remaining/Time").starts_with("27d 23h"));
    See("Activate");
    See("0/30");
    GoBack();
    EXPECT_EQ(HudText("PassButton/Tier"), "1");
}

TEST_F(BattlePassScreenTest, ButtonShowsALateScoreWithItsNextTime) {
    Begin(Veteran());
    WinTwentySevenStars();
    gateway->Fail("battle-pass/season/score", {.status = 503});
    WinAutomatically("meadow_04", 1);
    EXPECT_THAT(failures.Take(), testing::Not(testing::IsEmpty()));
    TapAndWait("PassButton"); // reads the score
    GoBack();
    EXPECT_EQ(HudText("PassButton/Progress/Text"), "27/30");
    Pass(std::chrono::minutes(1));
    EXPECT_EQ(HudText("PassButton/Progress/Text"), "30/30");
}

TEST_F(BattlePassScreenTest, ButtonCompletesWithTheLastRewardThatExists) {
    BeginWithData("battlepass.json", R"({ "Name": "Short", "Rewards": [
        { "ScoreRequired": 3, "PremiumReward": { "currency_hard": 5 } },
        { "ScoreRequired": 6, "FreeReward": { "currency_soft": 5 } } ] })",
                  Veteran());
    WinAutomatically("meadow_01", 2);
    TapAndWait("PassButton");
    EXPECT_FALSE(PassReward(0, "Free").active());
    TapOn(PassReward(1, "Free"));
    CloseRewards();
    GoBack();
    EXPECT_TRUE(Shows("Completed") && Shows("Strikethrough"));
    EXPECT_FALSE(Shows("Pip") || Shows("Progress"));

    OpenShop("Pass"); // an owner has one more reward to claim
    TapOn(Tile("Pass", 0));
    TapAndWait("Buy");
    EXPECT_FALSE(Sees("PassTab"));
    GoBack();
    EXPECT_TRUE(Shows("Pip") && Shows("Progress"));
    EXPECT_FALSE(Shows("Completed"));
}

TEST_F(BattlePassScreenTest, MonthWithoutAPassLocksTheButtonAndSellsNone) {
    Begin(Veteran());
    WinThirtyStars();
    TapAndWait("PassButton");
    gateway->Rewrite("battle-pass", [](auto) { return "[]"; });
    Pass(std::chrono::days(62)); // the client knows two months
    EXPECT_EQ(Topmost(), UiId::MainScreen);
    EXPECT_TRUE(Shows("NoPass"));
    EXPECT_FALSE(Shows("Pip") || Shows("Details"));
    TapAndWait("PassButton");
    EXPECT_EQ(Topmost(), UiId::MainScreen);
    OpenShop("Offers");
    EXPECT_FALSE(Sees("PassTab"));
}

TEST_F(BattlePassScreenTest, LockedPassIsNotForSale) {
    Begin(NewPlayer().Level(2));
    OpenShop("Offers");
    EXPECT_FALSE(Sees("PassTab"));
    GoBack();
    Await(GetService<BattlePassPurchaseViewLoader>().TryShowAsync());
    EXPECT_EQ(Topmost(), UiId::MainScreen);
}

TEST(BattlePassTier, AbsentRewardCountsAsClaimed) {
    const BattlePassRewardData absent{.IsCompleted = true, .HasPurchasedBattlePass = true};
    BattlePassListItemData tier{.Free = absent, .Premium = absent};
    tier.Premium.Reward = {"currency_soft", 5};
    EXPECT_TRUE(tier.IsClaimable());
    EXPECT_FALSE(tier.IsSettled());
    tier.Premium.HasBeenClaimed = true;
    EXPECT_FALSE(tier.IsClaimable());
    EXPECT_TRUE(tier.IsSettled());
}

} // namespace Korvane::Client
