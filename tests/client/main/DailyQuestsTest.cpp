#include "client/foundation/messages/TemporaryListeners.h"
#include "client/main/quests/dialog/QuestView.h"
#include "tests/client/main/EventWeekTest.h"
#include "tests/client/store/StalledReply.h"
#include "tests/common/TimeZoneScope.h"
#include <gmock/gmock.h>

namespace Korvane::Client {
using namespace testing;

struct DailyQuestsTest : EventWeekTest {
    static constexpr const char* QuestFile = "configs/DailyQuests.json";
    static constexpr const char *FirstClaim = "quests/daily/CampaignDungeonCompleted/claim",
                                *MegaClaim = "quests/daily/OtherQuestsCompleted/claim";

    /// Opens the dialog on game data in which the seven small quests have a goal of 0.
    void BeginWithAllQuestsDone(NewPlayer player = NewPlayer().Level(20)) {
        ChangeData(QuestFile, R"("TimesToComplete": [1-3])", R"("TimesToComplete": 0)");
        BeginAt(WednesdayNoon, std::move(player));
        TapAndWait("QuestsButton");
    }
    /// Double-taps the first collect button, and leaves the rewards and any level-up.
    void CollectFirst() {
        DoubleTap("Collect");
        ASSERT_EQ(Topmost(), UiId::RewardsScreen);
        GoBackTo(UiId::DailyQuestDialog);
    }
    void CollectTheSeven() {
        for (int quest = 0; quest < 7; ++quest) CollectFirst();
    }
    void CollectGifts() {
        for (int gift = 0; gift < 3; ++gift) {
            if (gift > 0) Pass(61min);
            TapOn(Tile("Gifts", gift));
            GoBackTo(UiId::ShopScreen);
        }
    }

    static std::string ButtonCount() { return HudText("QuestsButton/Progress/Count"); }
    static bool ButtonShows(const std::string& part) { return In(UiId::MainScreen, "QuestsButton/" + part).active(); }
    /// The states of the mega quest that can be seen.
    std::vector<std::string> MegaStates() {
        std::vector<std::string> states{"NotCompletedPanel", "CollectAll", "Collected"};
        std::erase_if(states, [this](const auto& state) { return !Sees(state); });
        return states;
    }
    std::ptrdiff_t CountNotes() {
        return std::ranges::count_if(world.FindAll<QuestView>(),
                                     [](auto& row) { return row->object().Find("Note")->active(); });
    }
    std::ptrdiff_t CountGets(const std::string& path) { return CountRequests("GET " + path); }
};

TEST_F(DailyQuestsTest, WholeDayIsEarnedByPlayingAndPaysItsRewards) {
    BeginAt(WednesdayNoon, NewPlayer()
                               .Level(40) // the last, so that no level-up adds to the pay
                               .Finished("meadow_02")
                               .Owns("Ugmar", {.level = 20})
                               .Has("currency_soft", 5000)
                               .Has("currency_hard", 200));
    EXPECT_EQ(ButtonCount(), "0/7");
    EXPECT_EQ(HudText("QuestsButton/Details/TimeLeft"), "11h 59m");
    EXPECT_FALSE(ButtonShows("Pip"));
    const auto expectDone = [this](const char* count) {
        GoBackTo(UiId::MainScreen);
        Wait(1.2);
        EXPECT_EQ(ButtonCount(), count);
    };

    TapAndWait("HeroesButton");
    TapOn(In(UiId::HeroCollectionScreen, "Photo"));
    Wait(1);
    TapAndWait("LevelUpButton");
    expectDone("0/7"); // the hub reads the progress again after gifts and battles only

    for (const auto* stall : {"Wicker", "Gacha"}) {
        OpenShop(stall);
        TapOn(Tile(stall, 1));
        TapAndWait("Buy");
        GoBackTo(UiId::MainScreen);
    }
    OpenShop("Gifts");
    CollectGifts();
    expectDone("4/7");
    EXPECT_TRUE(ButtonShows("Pip"));

    for (const auto* button : {"PlayButton", "meadow_02", "AutoBattle", "Fight"}) Tap(button), Wait(3);
    GoBackTo(UiId::MainScreen);
    for (int battle = 0; battle < 3; ++battle) {
        for (const auto* button : {"meadow_01", "Start"}) Tap(button), Wait(1.5);
        WinTheBattle();
    }
    Tap("IslandHomeButton");
    expectDone("6/7");
    for (int battle = 0; battle < 2; ++battle) {
        OpenLevels();
        TapAndWait("BATTLE");
        WinTheBattle();
    }
    expectDone("7/7");
    EXPECT_TRUE(ButtonShows("Golden"));

    const char* resources[] = {"currency_soft", "collectable_player_xp", "currency_hard", "ascension_catalyst"};
    const auto gainsOf = [&](auto collect) {
        std::vector<std::int64_t> gains;
        for (const auto* id : resources) gains.push_back(Has(id));
        collect();
        for (std::size_t i = 0; i < gains.size(); ++i) gains[i] = Has(resources[i]) - gains[i];
        return gains;
    };
    TapAndWait("QuestsButton");
    EXPECT_THAT(MegaStates(), ElementsAre("NotCompletedPanel"));
    EXPECT_THAT(gainsOf([&] { CollectTheSeven(); }), ElementsAre(800, 90, 0, 0));
    EXPECT_THAT(MegaStates(), ElementsAre("CollectAll"));
    EXPECT_THAT(gainsOf([&] { CollectFirst(); }), ElementsAre(300, 50, 20, 1));
    EXPECT_THAT(MegaStates(), ElementsAre("Collected"));
    EXPECT_TRUE(ButtonShows("Ticked") && !ButtonShows("Progress") && !ButtonShows("Pip"));

    const auto logged = [this](const char* name) {
        return std::ranges::count(gateway->AnalyticsEvents(), name, &Sandbox::AnalyticsEvent::Name);
    };
    WaitUntil("the analytics are sent", [&] { return logged("all_quests_claimed") == 1; });
    EXPECT_EQ(logged("quest_claimed"), 7);
    EXPECT_TRUE(logged("quest_completed") > 0 && logged("all_quests_completed") > 0);
}

TEST_F(DailyQuestsTest, LevelGainedByAQuestIsCelebratedWhenTheRewardsClose) {
    BeginWithAllQuestsDone(NewPlayer().Level(2).Has("collectable_player_xp", 130));
    TapAndWait("Collect");
    Wait(2);
    EXPECT_EQ(Topmost(), UiId::RewardsScreen);
    GoBack();
    EXPECT_EQ(Topmost(), UiId::PlayerLevelUp);
}

TEST_F(DailyQuestsTest, MidnightRenewsTheOpenDialogBeforeAndAfterTheBigReward) {
    BeginWithAllQuestsDone();
    for (const bool collectsBigReward : {false, true}) {
        CollectTheSeven();
        if (collectsBigReward) CollectFirst();
        EXPECT_THAT(MegaStates(), ElementsAre(collectsBigReward ? "Collected" : "CollectAll"));
        EXPECT_EQ(CountNotes(), 0);

        GoBack();
        clock.Advance(clock.UtcNow().Date() + 24h - 5s - clock.UtcNow());
        TapAndWait("QuestsButton");
        EXPECT_EQ(TextOf(UiId::DailyQuestDialog, "Timer/Time"), "0 minutes");
        EXPECT_EQ(CountNotes(), 0);
        Wait(6);
        EXPECT_THAT(MegaStates(), ElementsAre("NotCompletedPanel"));
        EXPECT_EQ(CountNotes(), 7);
    }
}

TEST_F(DailyQuestsTest, QuestOfYesterdayIsNotClaimedJustAfterMidnight) {
    BeginAt(WednesdayNoon, NewPlayer().Level(10));
    OpenShop("Gifts");
    CollectGifts();
    GoBackTo(UiId::MainScreen);
    TapAndWait("QuestsButton");
    const vec2 collect = TapPoint("Collect"); // in the third column, to which the board has scrolled
    Touch(Touch::Phase::Began, collect);
    clock.Advance(12h);
    Touch(Touch::Phase::Ended, collect);
    Wait(1);
    EXPECT_EQ(CountGets("quests/daily/DailyGiftsClaimed/claim"), 0);
    EXPECT_EQ(Topmost(), UiId::DailyQuestDialog);
}

TEST_F(DailyQuestsTest, SlowClaimPaysOnceAlsoWhenTheDialogIsClosedAndOpenedMeanwhile) {
    BeginWithAllQuestsDone();
    const auto claimSlowly = [this](const char* path, const char* button, int pay) {
        const auto buttons = Has("currency_soft");
        {
            StalledReply slow(*this, path);
            for (int tap = 0; tap < 2; ++tap) slow.Tap(TapPoint(button));
            slow.WaitForRequest();
            EXPECT_FALSE(Find(button)->Get<Button>()->interactable);
            slow.GoBack();
            slow.Tap(TapPoint("QuestsButton"));
            slow.Frames(40);
            EXPECT_FALSE(Find(button)->Get<Button>()->interactable);
            slow.GoBack();
            EXPECT_EQ(Topmost(), UiId::MainScreen);
        }
        WaitFor(UiId::RewardsScreen);
        EXPECT_EQ(Has("currency_soft"), buttons + pay);
        EXPECT_EQ(CountGets(path), 1);
        GoBackTo(UiId::MainScreen);
        TapAndWait("QuestsButton");
    };
    claimSlowly(FirstClaim, "Collect", 150);
    for (int quest = 1; quest < 7; ++quest) CollectFirst();
    claimSlowly(MegaClaim, "CollectAll", 300);
    EXPECT_THAT(MegaStates(), ElementsAre("Collected"));
}

TEST_F(DailyQuestsTest, NoRewardIsShownWhenTheGatewayIsGone) {
    BeginWithAllQuestsDone();
    const auto buttons = Has("currency_soft");
    gateway->Stop();
    TapAndWait("Collect");
    EXPECT_EQ(Topmost(), UiId::ConnectionError);
    EXPECT_FALSE(IsOpen(UiId::RewardsScreen));
    EXPECT_EQ(Has("currency_soft"), buttons);
    EXPECT_EQ(CountNotes(), 7);
    EXPECT_THAT(failures.Take(), Contains(HasSubstr("connect")));
}

TEST_F(DailyQuestsTest, LastCollectedQuestOffersTheBigRewardAlsoWhenTheProgressCannotBeRead) {
    BeginWithAllQuestsDone();
    for (int quest = 0; quest < 6; ++quest) CollectFirst();
    gateway->Fail("quests/daily/status", {.status = 503});
    CollectFirst();
    EXPECT_FALSE(failures.Take().empty());
    EXPECT_THAT(MegaStates(), ElementsAre("CollectAll"));
}

TEST_F(DailyQuestsTest, HubAsksOnlyAfterASignalAndGoesOnAfterAFailure) {
    BeginAt(ThursdayNoon, NewPlayer().Level(10));
    const auto gameRequests = [this] {
        return std::ranges::count_if(gateway->Requests(), [](auto& each) { return !each.contains("platform/"); });
    };
    const auto before = gameRequests();
    Wait(60);
    EXPECT_EQ(gameRequests(), before);

    gateway->Rewrite("quests/daily/status", [](auto) { return "nonsense"; });
    for (int signal = 0; signal < 3; ++signal) GetService<ISignalBusAdapter>().Fire(DailyQuestUpdateSignal());
    Wait(3);
    EXPECT_EQ(gameRequests(), before + 1);
    EXPECT_THAT(failures.Take(), Contains(HasSubstr("The quests could not be read")));

    gateway->Rewrite("quests/daily/status", [](auto) { return R"({"OtherQuestsCompleted":3})"; });
    Wait(31);
    EXPECT_EQ(ButtonCount(), "3/7");
}

TEST_F(DailyQuestsTest, CheckEndsWithAButtonThatIsDestroyedDuringItsRequest) {
    BeginAt(WednesdayNoon, NewPlayer().Level(10));
    {
        StalledReply slow(*this, "quests/daily/status");
        GetService<ISignalBusAdapter>().Fire(DailyQuestUpdateSignal());
        slow.Frames(60);
        slow.WaitForRequest();
        GetService<ISignalBusAdapter>().Fire(DailyQuestUpdateSignal());
        In(UiId::MainScreen, "QuestsButton").Destroy();
        slow.Frames(2);
    }
    const auto requests = CountGets("quests/daily/status");
    Wait(3);
    EXPECT_EQ(CountGets("quests/daily/status"), requests);
}

TEST_F(DailyQuestsTest, RowListsLootByItsAmountAndNoMegaQuestLeavesOnlyTheCountdown) {
    const TimeZoneScope threeHoursAhead("XST-3");
    ChangeReplies("configs", R"(OtherQuestsCompleted(\\?":))", "Gone$1");
    ChangeData(QuestFile, R"("PlayerExperience": 20)", R"($&, "LootTableId": "loot_quest_full")");
    BeginAt(WednesdayNoon, NewPlayer().Level(10));
    EXPECT_FALSE(ButtonShows("Progress"));
    TapAndWait("QuestsButton");
    std::vector<std::string> amounts;
    for (const auto& icon : In(UiId::DailyQuestDialog, "Note/Rewards").children())
        amounts.push_back(TextIn(icon, "Amount"));
    EXPECT_THAT(amounts, ElementsAre("20", "1", "150", "20"));
    EXPECT_FALSE(Sees("Tray"));
    EXPECT_EQ(TextOf(UiId::DailyQuestDialog, "Timer/Time"), "8h 59m");
}

TEST_F(DailyQuestsTest, HeldNoteExplainsItselfAndTheBackKeyClosesWithTheSignal) {
    BeginAt(WednesdayNoon, NewPlayer().Level(10));
    TapAndWait("QuestsButton");
    const vec2 note = TapPoint("Win battles");
    Touch(Touch::Phase::Began, note);
    Wait(0.8);
    EXPECT_FALSE(Sees("Anywhere on the islands, ideally before breakfast."));
    Wait(0.4);
    See("Anywhere on the islands, ideally before breakfast.");
    Touch(Touch::Phase::Ended, note);
    EXPECT_FALSE(Sees("Anywhere on the islands, ideally before breakfast."));

    int closings = 0;
    const TemporarySignalListener<DailyQuestClosedSignal> listener(GetService<ISignalBusAdapter>(),
                                                                   [&](auto&) { ++closings; });
    GoBack();
    EXPECT_EQ(closings, 1);
}

} // namespace Korvane::Client
