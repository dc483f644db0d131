#include "client/foundation/screens/IUiService.h"
#include "client/heroes/rewards/RewardsView.h"
#include "client/heroes/rewards/StarsFlySequence.h"
#include "client/heroes/rewards/items/RewardItemFactory.h"
#include "client/presentation/rewards/ChestView.h"
#include "client/presentation/rewards/GachaView.h"
#include "client/services/resources/IResourceFacade.h"
#include "common/events/SignalBus.h"
#include "engine/assets/Content.h"
#include "engine/ui/Canvas.h"
#include "tests/client/Game.h"
#include <gmock/gmock.h>

namespace Korvane::Client {
using Sandbox::NewPlayer;
using testing::ElementsAre;

struct RewardsTest : GameplayTest {
    std::vector<bool> closeSignals; // whether each had experience
    void OnClosed(const OnRewardCloseSignal& signal) { closeSignals.push_back(signal.HasExperienceAsReward); }

    void SetUp() override {
        Begin(NewPlayer()
                  .Has("currency_soft", 150)
                  .Has("currency_hard", 13)
                  .Has("token_orlo", 10)
                  .Has("token_tilly", 40));
        GetService<ISignalBusAdapter>().Subscribe<OnRewardCloseSignal>({*this, &RewardsTest::OnClosed});
    }
    void Open(RewardsViewState state) {
        GetService<IUiService>().CreateAndShow(UiId::RewardsScreen, std::move(state));
        Wait(0.4);
    }
    std::string TextOf(std::string_view name) { return Find(name)->Get<Label>()->text; }
    /// The number of items in each row of the summary.
    std::vector<std::size_t> SummaryRows() {
        std::vector<std::size_t> rows;
        for (const auto& row : Find("Summary")->GetAllInChildren<RewardsRow>()) rows.push_back(row->Items.size());
        return rows;
    }
};

TEST_F(RewardsTest, ShowsOneRewardAfterAnotherAndCountsUpToTheBalance) {
    Open({.Rewards = {{"currency_soft", 50}, {"currency_hard", 13}, {"collectable_player_xp", 5}}});
    See("+50");
    EXPECT_EQ(TextOf("Owned"), "100");
    EXPECT_EQ(TextOf("Remaining"), "2");
    Wait(0.45);
    EXPECT_THAT(std::stoi(TextOf("Owned")), testing::AllOf(testing::Gt(100), testing::Lt(150)));
    Wait(1);
    EXPECT_EQ(TextOf("Owned"), "150");
    EXPECT_FALSE(Sees("Continue"));

    Tap("NextReward");
    Wait(1.5);
    EXPECT_FALSE(Sees("+50"));
    EXPECT_EQ(TextOf("Owned"), "13"); // no multiple of the number of steps
    EXPECT_EQ(TextOf("Remaining"), "1");
    Tap("NextReward");
    Tap("NextReward");
    Wait(0.6);
    EXPECT_THAT(SummaryRows(), ElementsAre(3));
    EXPECT_FALSE(Sees("SkipRewards") || Sees("Nothing"));

    Tap("Continue");
    Wait(0.5);
    EXPECT_THAT(closeSignals, ElementsAre(true));
}

TEST_F(RewardsTest, TokensSayWhenTheySuffice) {
    Open({.Rewards = {{"token_orlo", 3}, {"token_tilly", 8}, {"currency_soft", 50}}});
    Wait(2);
    EXPECT_EQ(TextOf("Owned"), "10");
    EXPECT_FALSE(Sees("GoalReached"));
    Tap("NextReward");
    Wait(2);
    See("Tilly Stokes can join you now!");
    Tap("NextReward");
    Wait(2);
    EXPECT_FALSE(Sees("GoalReached"));
    EXPECT_EQ(TextOf("Remaining"), "0");
    Tap("SkipRewards");
    Wait(0.7);
    See("Tilly Stokes can join you now!");
}

TEST_F(RewardsTest, NewsCoversNoReward) {
    for (const std::size_t count : {7, 13}) { // two rows, and three smaller ones
        Open({.Rewards = std::vector<ResourceQuantity>(count, {"token_tilly", 1})});
        Tap("SkipRewards");
        Wait(1);
        EXPECT_GT(ScreenRectOf(*Find("News")).min.y, ScreenRectOf(*Find("Summary")).max().y) << count;
        Tap("Continue");
        Wait(0.5);
    }
}

TEST_F(RewardsTest, SkipShowsAllRewardsAndTheBackKeyClosesOnce) {
    Open({.Rewards = std::vector<ResourceQuantity>(13, {"currency_soft", 7})});
    Tap("SkipRewards");
    EXPECT_THAT(SummaryRows(), ElementsAre(6, 6, 1));
    Press(Key::Escape);
    Wait(0.5);
    EXPECT_FALSE(Sees("Summary"));
    EXPECT_THAT(closeSignals, ElementsAre(false));
}

TEST_F(RewardsTest, LeavesOutWhatCannotBeShown) {
    const auto potion = GetService<IResourceFacade>().XpPotionResource().Blueprint;
    std::const_pointer_cast<Resource>(potion)->IconAssetPath.clear(); // every resource of the game's data has an icon
    Open({.Rewards = {{"currency_soft", 0}, {"no_such_resource", 1}, {potion->Id, 1}, {"currency_hard", 2}}});
    EXPECT_EQ(failures.Take().size(), 1u);
    See("+2");
    EXPECT_EQ(TextOf("Remaining"), "0");
    Tap("NextReward");
    EXPECT_THAT(SummaryRows(), ElementsAre(1));
    Press(Key::Escape);
    Wait(0.5);

    Open({.Rewards = {{"currency_soft", -1}}, .ShowChest = true});
    See("Nothing");
    Tap("Continue");
    Wait(0.5);
    EXPECT_THAT(closeSignals, ElementsAre(false, false));
}

TEST_F(RewardsTest, ChestOpensOnATapAndIsSkippedByASecond) {
    const RewardsViewState state{.Rewards = {{"currency_soft", 50}, {"currency_hard", 3}}, .ShowChest = true};
    for (const bool skips : {false, true}) {
        Open(state);
        Wait(3);
        EXPECT_TRUE(Sees("ChestPicture") && !Sees("SkipRewards") && !Sees("+50"));
        Tap("NextReward");
        Wait(1);
        EXPECT_TRUE(Sees("ChestPicture") && !Sees("+50"));
        if (skips) Tap("NextReward");
        EXPECT_EQ(Sees("ChestPicture"), !skips);
        Wait(2);
        EXPECT_TRUE(Sees("+50") && !Sees("ChestPicture"));
        EXPECT_EQ(TextOf("Remaining"), "1");
        Press(Key::Escape);
        Wait(0.5);
    }

    Open(state);
    Tap("NextReward");
    Wait(0.5);
    Press(Key::Escape);
    Wait(3);
    EXPECT_EQ(closeSignals.size(), 3u);
    EXPECT_FALSE(world.root().GetInChildren<ChestView>(true));
}

TEST_F(RewardsTest, TomeStaysOpenUntilItIdlesAgain) {
    auto& tome = GachaViewLoader().Load("Drawer");
    bool isDone = false;
    tome.Start(tome.PlayOpenGachaAnimation({tome, [&] { isDone = true; }}));
    Wait(1.5);
    EXPECT_FALSE(isDone);
    Wait(3);
    EXPECT_TRUE(isDone && tome.object().Find("Open")->active());
    tome.PlayIdleGachaAnimation();
    Frame();
    EXPECT_TRUE(tome.object().Find("Shut")->active() && !tome.object().Find("Open")->active());
}

TEST_F(RewardsTest, FactoriesCheckTheirArgumentsBeforeTheyCreateAnything) {
    auto& parent = SceneObject::Make("List");
    const auto& offers = GetService<OfferPromotionRewardItemFactory>();
    const auto& shop = GetService<ShopRewardItemFactory>();
    EXPECT_THROW(offers.Create("", 1, parent), ArgumentException);
    EXPECT_THROW(offers.Create("currency_soft", 0, parent), ArgumentException);
    EXPECT_THROW(shop.Create("currency_soft", "", parent), ArgumentException);
    EXPECT_THROW(shop.Create("currency_soft", "0", parent), ArgumentException);
    EXPECT_THROW(GetService<DungeonRewardItemFactory>().Create(parent, "currency_soft", {}), ArgumentNullException);
    EXPECT_TRUE(parent.children().empty());

    EXPECT_EQ(offers.Create("currency_soft", 1200, parent).object().Find("Amount")->Get<Label>()->text, "1200");
    EXPECT_EQ(shop.Create("currency_soft", "2-5", parent).object().Find("Amount")->Get<Label>()->text, "2-5");
    const auto& epic = GetService<RewardItemFactory>().Create("currency_soft", ResourceRarity::Epic, 5).object();
    for (const auto& frame : epic.Find("Frames")->children()) EXPECT_EQ(frame.active(), frame.name == "Epic");
}

TEST_F(RewardsTest, StarsBurstOutAndFlyToTheirDestination) {
    const auto original = Content::Get().Template("resources/UI/StarCounterOverlay").Find("Stars");
    auto& stars = Copy(*original, GetService<IUiService>().UiContainer());
    auto& sequence = *stars.Get<StarsFlySequence>();
    sequence.SetDestination({560, 100, 0});
    for (int i = 0; i < 7; ++i) sequence.PlayStarSequence(i, 7);
    EXPECT_NEAR(sequence.GetPointWithinCircle(6, {10, 0, 0}, 100).x, 10 - 80.9f, 0.1f); // 6 steps of 51 degrees
    Frame();
    EXPECT_TRUE(stars.children()[0].active());
    EXPECT_FALSE(stars.children()[1].active());
    WaitUntil("the stars burst", [&] { return stars.children()[6].active(); }, 3);
    Wait(4);
    for (const auto& star : stars.children()) {
        EXPECT_EQ(star.position, vec3(560, 100, 0));
        EXPECT_EQ(star.scale, vec3(0));
    }
}

} // namespace Korvane::Client
