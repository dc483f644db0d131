#include "client/foundation/messages/TemporaryListeners.h"
#include "client/foundation/time/IDateTimeService.h"
#include "client/heroes/rewards/items/RewardItem.h"
#include "client/services/dungeons/DungeonService.h"
#include "client/services/quests/DailyQuestService.h"
#include "engine/ui/controls/Slider.h"
#include "tests/client/LateGateway.h"
#include "tests/client/map/DungeonUiTest.h"
#include <gmock/gmock.h>
#include <set>

namespace Korvane::Client {
using Sandbox::NewPlayer;
using testing::IsEmpty;
using testing::Not;

/// Has won meadow_02 with three stars, and is far from the next level.
static NewPlayer Veteran(int energy = 60) {
    return NewPlayer().Finished("meadow_02").Level(15).Has("energy_campaign", energy);
}

// ---- the dungeon's dialog

struct DungeonInfoTest : DungeonUiTest {
    static int CountStars() {
        return OnTop("FirstStar/Won").active() + OnTop("SecondStar/Won").active() + OnTop("ThirdStar/Won").active();
    }
};

TEST_F(DungeonInfoTest, ShowsStarsPlaysAndTheToughestEnemy) {
    Begin(NewPlayer().Finished("meadow_02").Finished("meadow_03", 2));
    Open(UiId::DungeonInfoDialog, "meadow_03");
    EXPECT_EQ(TextOf("Title"), "Frog Rehearsal");
    EXPECT_EQ(CountStars(), 2);
    EXPECT_EQ(TextOf("Plays"), "5");
    EXPECT_FALSE(IsEnabled("AutoBattle"));

    EXPECT_FALSE(Sees("Weakness"));
    Tap("EnemyButton");
    See("The toughest one is Green.\nRed beats it.");
    EXPECT_TRUE(OnTop("EnemyPicture").Get<RawImage>()->texture);
    Tap("EnemyButton");
    EXPECT_FALSE(Sees("Weakness"));
    Tap("Close");

    Open(UiId::DungeonInfoDialog, "pantry_06");
    Tap("EnemyButton");
    See("The toughest one is Purple.\nNo colour beats it.");
    Press(Key::Escape);
    EXPECT_FALSE(Sees("Weakness"));
    Tap("Close");

    Open(UiId::DungeonInfoDialog, "socks_01");
    EXPECT_EQ(CountStars(), 0);
    EXPECT_FALSE(OnTop("DailyLimit/Badge").active());
}

TEST_F(DungeonInfoTest, ShowsTheLandscapeOfItsIslandAsThePreparationDoes) {
    Begin();
    Open(UiId::DungeonInfoDialog, "toast_01");
    EXPECT_TRUE(OnTop("Landscape/toast").active());
    EXPECT_FALSE(OnTop("Landscape/harbour").active());
    Tap("Start");
    WaitFor(UiId::BattlePreparation);
    EXPECT_TRUE(OnTop("Landscape/toast").active());
}

TEST_F(DungeonInfoTest, EveryDungeonListsEachRewardOnceInOneRow) {
    Begin();
    for (const auto& node : GetService<MapNodeService>().GetAll()) {
        GetService<GlobalStateService>().CurrentDungeonIdState.Update(node->Blueprint->Id);
        auto& dialog = GetService<IUiService>().CreateAndShow(UiId::DungeonInfoDialog);
        Frame();
        std::set<const Sprite*> icons;
        const auto items = dialog.object().GetAllInChildren<DungeonRewardItem>();
        for (const auto& item : items) icons.insert(item->object().Find("Icon")->Get<Image>()->sprite.get());
        EXPECT_EQ(icons.size(), items.size()) << node->Blueprint->Id;
        EXPECT_EQ(items.front()->object().layoutPosition.y, items.back()->object().layoutPosition.y)
            << node->Blueprint->Id << " has " << items.size();
        dialog.Terminate();
    }
}

TEST_F(DungeonInfoTest, KeepsItsShapeWhileItCloses) {
    Begin();
    Open(UiId::DungeonInfoDialog, "meadow_01");
    const auto& loot = OnTop("Loot");
    const vec2 size = loot.layoutSize;
    Tap("Close");
    EXPECT_EQ(loot.layoutSize, size);
}

TEST_F(DungeonInfoTest, BothButtonsOfferARefillWithoutEnoughEnergy) {
    Begin(Veteran(5));
    Open(UiId::DungeonInfoDialog, "meadow_02");
    for (const auto* button : {"Start", "AutoBattle"}) {
        Tap(button);
        Wait(0.5);
        EXPECT_EQ(Topmost(), UiId::ResourceRefillDialog) << button;
        Press(Key::Escape);
        Wait(0.5);
    }
}

// ---- automatic battles

struct AutoBattleTest : DungeonUiTest {
    void OpenAutoBattles() {
        Open(UiId::DungeonInfoDialog, "meadow_02");
        Tap("AutoBattle");
        WaitFor(UiId::MultiAutoBattleDialog);
    }
};

TEST_F(AutoBattleTest, DoubleTapPaysOnceAndShowsTheRewards) {
    Begin(Veteran());
    const auto energy = Has("energy_campaign"), coins = Has("currency_soft");
    int questUpdates = 0;
    const TemporarySignalListener<DailyQuestUpdateSignal> listener(GetService<ISignalBusAdapter>(),
                                                                   [&](auto&) { ++questUpdates; });
    OpenAutoBattles();
    EXPECT_EQ(TextOf("Count"), "5");
    Tap("More");
    EXPECT_EQ(TextOf("Count"), "5");
    Drag("Slider", {-1000, 0});
    EXPECT_EQ(TextOf("Count"), "1");
    Tap("More");
    Tap("More");
    EXPECT_EQ(TextOf("Fight/Amount"), "18");

    DoubleTap("Fight");
    WaitFor(UiId::RewardsScreen);
    EXPECT_FALSE(IsOpen(UiId::MultiAutoBattleDialog) || IsOpen(UiId::DungeonInfoDialog));
    EXPECT_EQ(Has("energy_campaign"), energy - 18);
    EXPECT_EQ(Has("currency_soft"), coins + 180);
    EXPECT_EQ(PlaysLeft("meadow_02"), 2);
    EXPECT_EQ(CountRequests("GET node/meadow_02/daily/reset/count"), 0); // only a reset changes it
    Tap("SkipRewards");
    Wait(0.8);
    See("180");
    Tap("Continue");
    WaitFor(UiId::StarCounterOverlay);
    EXPECT_EQ(questUpdates, 0);
    WaitUntil("the quests are told", [&] { return questUpdates == 1; }, 10);
}

TEST_F(AutoBattleTest, TripleTapOnAutoBattlePaysNothing) {
    Begin(Veteran().Has("currency_hard", 300));
    for (const auto opened : {UiId::MultiAutoBattleDialog, UiId::ResetDailyLimitDialog}) {
        if (opened == UiId::ResetDailyLimitDialog) UseUpPlays("meadow_02");
        const auto energy = Has("energy_campaign"), gems = Has("currency_hard");
        Open(UiId::DungeonInfoDialog, "meadow_02");
        const vec2 button = TapPoint("AutoBattle");
        for (int tap = 0; tap < 3; ++tap) TapAt(button), Wait(0.3);
        Wait(1);
        EXPECT_TRUE(IsOpen(opened));
        EXPECT_EQ(Has("energy_campaign"), energy);
        EXPECT_EQ(Has("currency_hard"), gems);
        GetService<IUiService>().CloseUntilRoot();
    }
}

TEST_F(AutoBattleTest, NewLevelIsCelebratedAfterTheRewards) {
    Begin(NewPlayer().Finished("meadow_02").Level(1).Has("collectable_player_xp", 50).Has("energy_campaign", 11));
    OpenAutoBattles();
    Drag("Slider", {1000, 0}); // only one battle is possible
    EXPECT_EQ(TextOf("Count"), "1");
    EXPECT_FALSE(IsEnabled("More") || IsEnabled("Fewer") || OnTop("Slider").Get<Slider>()->interactable);

    Tap("Fight");
    WaitFor(UiId::RewardsScreen);
    EXPECT_FALSE(IsOpen(UiId::PlayerLevelUp));
    Press(Key::Escape);
    WaitFor(UiId::PlayerLevelUp);
    Wait(2);
    Press(Key::Escape);
    Wait(2);
    EXPECT_FALSE(IsOpen(UiId::PlayerLevelUp));
}

TEST_F(AutoBattleTest, NothingChangesWhenTheGatewayIsGone) {
    Begin(Veteran());
    const auto energy = Has("energy_campaign"), coins = Has("currency_soft");
    OpenAutoBattles();
    gateway->Stop();
    Tap("Fight");
    WaitFor(UiId::ConnectionError);
    EXPECT_THAT(failures.Take(), Not(IsEmpty()));
    EXPECT_EQ(Topmost(), UiId::ConnectionError);
    EXPECT_FALSE(IsOpen(UiId::ShortSpinnerOverlay) || IsOpen(UiId::RewardsScreen));
    EXPECT_EQ(Has("energy_campaign"), energy);
    EXPECT_EQ(Has("currency_soft"), coins);
    EXPECT_EQ(PlaysLeft("meadow_02"), 5);
}

TEST_F(AutoBattleTest, FreeDungeonWithPlaysLeftIsSoldNoReset) {
    Begin(Veteran());
    const auto dungeon = GetService<DungeonService>().Get("meadow_02")->Blueprint;
    std::const_pointer_cast<Dungeon>(dungeon)->Cost.ResourceAmount = 0; // the local gateway serves no such dungeon
    Open(UiId::DungeonInfoDialog, "meadow_02");
    Tap("AutoBattle");
    Wait(0.5);
    See("Free battles are fought by hand.");
    EXPECT_FALSE(IsOpen(UiId::ResetDailyLimitDialog));
}

// ---- resets

struct ResetDailyLimitTest : DungeonUiTest {};

TEST_F(ResetDailyLimitTest, PriceRisesWithEachResetAndTheFourthIsNotOffered) {
    Begin(Veteran(200).Has("currency_hard", 300));
    Open(UiId::DungeonInfoDialog, "meadow_02");
    for (const int price : {20, 40, 80}) {
        UseUpPlays("meadow_02");
        EXPECT_EQ(TextOf("Plays"), "0");
        Tap("AutoBattle");
        WaitFor(UiId::ResetDailyLimitDialog);
        EXPECT_EQ(TextOf("Reset/Amount"), std::to_string(price));
        const auto gems = Has("currency_hard");
        DoubleTap("Reset");
        Wait(1);
        EXPECT_EQ(Has("currency_hard"), gems - price);
        EXPECT_EQ(TextOf("Plays"), "5"); // the dungeon's dialog is on top again
    }
    EXPECT_FALSE(IsEnabled("AutoBattle"));
    See("MaxedOut");

    UseUpPlays("meadow_02");
    Open(UiId::ResetDailyLimitDialog, "meadow_02");
    See("NoResetLeft");
    EXPECT_FALSE(IsEnabled("Reset") || OnTop("Reset/Price").active());
}

TEST_F(ResetDailyLimitTest, LastMinuteIsToldInWords) {
    Begin(Veteran(100));
    UseUpPlays("meadow_02");
    clock.Advance(GetService<IDateTimeService>().CalculateTimeUntilDailyReset() - std::chrono::seconds(50));
    Open(UiId::ResetDailyLimitDialog, "meadow_02");
    See("Opens again any moment now");
    EXPECT_FALSE(OnTop("Time").active());
    Picture("reset-last-minute");
}

TEST_F(ResetDailyLimitTest, ResetThatCannotBePaidLeadsToTheShop) {
    Begin(Veteran().Has("currency_hard", 10));
    UseUpPlays("meadow_02");
    const auto gems = Has("currency_hard");
    Open(UiId::ResetDailyLimitDialog, "meadow_02");
    Tap("Reset");
    WaitFor(UiId::ShopScreen);
    EXPECT_FALSE(IsOpen(UiId::ResetDailyLimitDialog));
    EXPECT_EQ(Has("currency_hard"), gems);
    EXPECT_EQ(PlaysLeft("meadow_02"), 0);
}

TEST_F(ResetDailyLimitTest, NothingIsPaidOnceMidnightHasBroughtThePlaysBack) {
    Begin(Veteran(100));
    for (const bool tapsAtMidnight : {false, true}) {
        UseUpPlays("meadow_02");
        const auto gems = Has("currency_hard");
        Open(UiId::ResetDailyLimitDialog, "meadow_02");
        EXPECT_THAT(TextOf("Time"), testing::StartsWith("23h 5"));
        const vec2 button = TapPoint("Reset");
        if (tapsAtMidnight) Touch(Touch::Phase::Began, button);
        clock.Advance(std::chrono::days(1));
        if (tapsAtMidnight) Touch(Touch::Phase::Ended, button);
        Wait(1);
        EXPECT_FALSE(IsOpen(UiId::ResetDailyLimitDialog) || IsOpen(UiId::ShortSpinnerOverlay));
        EXPECT_EQ(PlaysLeft("meadow_02"), 5);
        EXPECT_EQ(Has("currency_hard"), gems);
    }
    EXPECT_EQ(CountRequests("POST node/meadow_02/daily/reset"), 0);
}

TEST_F(ResetDailyLimitTest, NothingIsPaidWhenTheGatewayReachesMidnightLater) {
    Begin(Veteran(100));
    UseUpPlays("meadow_02");
    const auto gems = Has("currency_hard");
    const LateGateway late(std::chrono::seconds(30));
    clock.Advance(GetService<IDateTimeService>().CalculateTimeUntilDailyReset());
    Open(UiId::ResetDailyLimitDialog, "meadow_02");
    EXPECT_EQ(PlaysLeft("meadow_02"), 0);
    clock.Advance(std::chrono::seconds(30));
    Tap("Reset");
    Wait(1);
    EXPECT_FALSE(IsOpen(UiId::ResetDailyLimitDialog));
    EXPECT_EQ(PlaysLeft("meadow_02"), 5);
    EXPECT_EQ(Has("currency_hard"), gems);
}

} // namespace Korvane::Client
