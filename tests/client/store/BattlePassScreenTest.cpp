#include "client/map/auto_battle/AutoBattleCommands.h"
#include "client/store/battlepass/dialog/BattlePassListItemData.h"
#include "tests/client/store/ShopTest.h"

namespace Korvane::Client {

struct BattlePassScreenTest : ShopTest {
    static SceneObject& Reward(int tier, const char* track) {
        return In(UiId::BattlePass, "Tiers").children()[tier + 1].Find(track)->children()[0];
    }
    /// Wins three stars in each automatic battle, and closes what follows.
    void Win(const std::string& nodeId, int times) {
        const auto battle = Container::Global().GetNew<AutoBattleCommand>()->ExecuteAsync(nodeId, times);
        WaitFor(UiId::RewardsScreen);
        while (Topmost() != UiId::StarCounterOverlay && !battle.done()) {
            Press(Key::Escape);
            Wait(0.4);
        }
        EXPECT_EQ(Topmost(), UiId::StarCounterOverlay);
        Wait(2);
    }
    void BeginWithThirtyStars() {
        Begin(NewPlayer().Level(10).Finished("meadow_12").Has("energy_campaign", 200));
        for (const auto* node : {"meadow_01", "meadow_02", "meadow_03"}) Win(node, 3);
        EXPECT_EQ(HudText("PassButton/Progress/Text"), "27/30");
        EXPECT_FALSE(In(UiId::MainScreen, "PassButton/Pip").active());
        Win("meadow_04", 1);
    }
};

TEST_F(BattlePassScreenTest, StarsOpenTheFreeRewardAndThePassThePremiumOne) {
    BeginWithThirtyStars();
    EXPECT_TRUE(In(UiId::MainScreen, "PassButton/Pip").active());
    const auto buttons = Has("currency_soft"), cocoa = Has("item_xp_potion");
    TapAndSettle("PassButton");
    TapOn(Reward(0, "Free"), 2);
    CloseRewards();
    EXPECT_EQ(Has("currency_soft"), buttons + 200);
    TapOn(Reward(0, "Premium"));
    EXPECT_EQ(Has("item_xp_potion"), cocoa);

    DoubleTap("Activate");
    DoubleTap("Buy");
    TapOn(Reward(0, "Premium"), 2);
    CloseRewards();
    EXPECT_EQ(Has("item_xp_potion"), cocoa + 15);
    EXPECT_FALSE(Sees("Activate"));
    GoBack();
    EXPECT_FALSE(In(UiId::MainScreen, "PassButton/Pip").active());
    EXPECT_EQ(HudText("PassButton/Tier"), "2");

    TapAndSettle("PassButton");
    Pass(std::chrono::days(31));
    See("Activate");
    See("0/30");
    GoBack();
    EXPECT_EQ(HudText("PassButton/Tier"), "1");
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
