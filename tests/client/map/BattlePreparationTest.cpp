#include "client/foundation/scenes/ISceneService.h"
#include "client/foundation/time/IDateTimeService.h"
#include "client/heroes/collection/HeroCollectionListItem.h"
#include "client/map/preparation/team/HeroTeamSlotView.h"
#include "client/presentation/fighters/CharacterView.h"
#include "client/presentation/studio/PhotoStudio.h"
#include "client/services/roster/ICharacterService.h"
#include "client/services/roster/TeamService.h"
#include "common/data/Files.h"
#include "tests/client/LateGateway.h"
#include "tests/client/TempContent.h"
#include "tests/client/map/DungeonUiTest.h"
#include "tests/client/store/StalledReply.h"
#include <gmock/gmock.h>

namespace Korvane::Client {
using Sandbox::NewPlayer;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;
using Names = std::vector<std::string>;

static Names SavedTeam() {
    Names names;
    for (const auto& hero : GetService<TeamService>().GetPlayerTeam()->Characters())
        names.push_back(hero->Blueprint->AssetId);
    return names;
}

struct BattlePreparationTest : DungeonUiTest {
    static SceneObject& Screen() { return GetService<IUiService>().GetById(UiId::BattlePreparation)->object(); }
    /// From the left.
    static SceneObject& Slot(int index) { return Screen().Find("Slots")->children()[index]; }
    static Ref<CharacterView> PortraitIn(int slot) {
        return Slot(slot).GetInChildren<PhotoStudioCharacterViewPresenter>(true)->CharacterView();
    }
    static Names ShownTeam() {
        Names names;
        for (const auto& slot : Screen().GetAllInChildren<HeroTeamSlotView>())
            if (slot->Character()) names.push_back(slot->Character()->Blueprint->AssetId);
        return names;
    }
    static Names Offered() {
        Names names;
        for (const auto& card : Screen().GetAllInChildren<HeroCollectionListItem>())
            names.push_back(card->CharacterModel->Blueprint->AssetId);
        return names;
    }
    void TapSlot(int index) {
        TapAt(ScreenCenter(Slot(index)));
        Wait(0.5);
    }
    std::ptrdiff_t CountSaves() {
        const auto team = GetService<TeamService>().GetPlayerTeam()->Team()->Id.ToString();
        return CountRequests("POST player/teams/" + team + "/combatants");
    }
    /// Starts the game with other requirements for socks_10.
    void BeginWithRequirements(const std::string& fields) {
        ReplaceFile(extraData.path / "requirements.json", R"({ "Id": "orcs_only", )" + fields + "}");
        BeginWith({.extraData = {extraData.path}});
    }
    const TempFolder extraData;
};

TEST_F(BattlePreparationTest, SwappedHeroesKeepTheirPortraits) {
    Begin();
    Open(UiId::BattlePreparation, "meadow_01");
    EXPECT_THAT(ShownTeam(), ElementsAre("Bram", "Fenna", "Mogga"));
    See("190"); // Bram's power
    EXPECT_EQ(CountSaves(), 1);
    const auto bram = PortraitIn(0), fenna = PortraitIn(1);
    ASSERT_TRUE(bram && fenna);

    TapSlot(3);
    See("No available heroes");
    for (const int other : {1, 3}) { // neither the same slot nor an empty one is a swap
        TapSlot(1);
        See("NoHeroes");
        TapSlot(other);
        EXPECT_FALSE(Sees("HeroList"));
    }
    TapSlot(1);
    TapAt({5, 540}); // the background
    Wait(0.5);
    EXPECT_FALSE(Sees("HeroList"));
    EXPECT_EQ(CountSaves(), 1);

    TapSlot(1);
    EXPECT_TRUE(Slot(2).Find("Swap")->active());
    TapSlot(0);
    EXPECT_FALSE(Slot(2).Find("Swap")->active());
    EXPECT_THAT(ShownTeam(), ElementsAre("Fenna", "Bram", "Mogga"));
    EXPECT_EQ(ShownTeam(), SavedTeam());
    EXPECT_TRUE(PortraitIn(0) == fenna && PortraitIn(1) == bram);
    EXPECT_THAT(TextOf("SkillText"), HasSubstr("First Stone"));
}

TEST_F(BattlePreparationTest, LeaderWithoutALandingSkillEmptiesTheSkillPanel) {
    Begin();
    const auto fenna = Hero("Fenna");
    const_cast<Guid&>(fenna->Blueprint->LandingAbilityId) = {}; // the gateway's data check allows no such hero
    Open(UiId::BattlePreparation, "meadow_01");
    EXPECT_THAT(TextOf("SkillText"), HasSubstr("Good Morning!"));
    TapSlot(1);
    TapSlot(0);
    EXPECT_EQ(TextOf("SkillText"), "");
    EXPECT_TRUE(IsEnabled("Ready"));
}

TEST_F(BattlePreparationTest, DungeonForOrcsChangesTheTeamAndOffersOnlyOrcs) {
    Begin(NewPlayer().Finished("socks_09").Owns("Drubb").Owns("Tilly").Owns("Ugmar"));
    Open(UiId::DungeonInfoDialog, "socks_10");
    Tap("Start"); // the saved team may not enter, but another may
    WaitFor(UiId::BattlePreparation);
    Wait(0.7);
    EXPECT_THAT(ShownTeam(), ElementsAre("Mogga", "Drubb", "Ugmar"));
    EXPECT_EQ(SavedTeam(), ShownTeam());
    See("Orc required");
    EXPECT_TRUE(Sees("Orc") && !Sees("Unmet") && IsEnabled("Ready"));
    TapSlot(0);
    EXPECT_THAT(Offered(), IsEmpty());
}

TEST_F(BattlePreparationTest, SavedTeamIsKeptWhenNobodyFits) {
    BeginWithRequirements(R"("MinimumHeroLevel": 9, "MinimumTeamPower": 1)");
    Open(UiId::BattlePreparation, "socks_10");
    EXPECT_EQ(CountSaves(), 0);
    EXPECT_THAT(ShownTeam(), ElementsAre("Bram", "Fenna", "Mogga"));
    EXPECT_TRUE(Find("Hero Lv 9")->parent()->Find("Unmet")->active());
    EXPECT_FALSE(Find("Team Power 1")->parent()->Find("Unmet")->active());
    EXPECT_FALSE(IsEnabled("Ready"));
    EXPECT_TRUE(IsEnabled("BackButton"));
}

TEST_F(BattlePreparationTest, TeamWithoutALeaderHasAnEmptySkillPanel) {
    BeginWithRequirements(R"("MinimumHeroLevel": 9)"); // nobody fits, so the team is shown as it is
    auto& team = *GetService<TeamService>().GetPlayerTeam();
    team.Team()->CombatantIds.front() = AsGuid("unknown hero");
    team.SetTeam(team.Team());
    EXPECT_THAT(failures.Take(), ElementsAre(HasSubstr("avatar"))); // the hub misses its leader too
    Open(UiId::BattlePreparation, "socks_10");
    EXPECT_THAT(ShownTeam(), ElementsAre("Fenna", "Mogga"));
    EXPECT_EQ(TextOf("SkillText"), "");
    Tap("BackButton");
}

TEST_F(BattlePreparationTest, RequiredHeroCannotBeMoved) {
    ReplaceFile(extraData.path / "heroes.json", R"({
        "Name": "Bram Ladle", "Tags": ["Event_Cook"], "BaseColor": "Blue",
        "BaseStats": { "Health": 900, "Attack": 60, "Speed": 85 }, "LandingAbilityId": "Good Morning!",
        "ActiveAbilityIds": ["Solid Thwack", "Stand Behind Me", "Everybody Duck", "Everything Soup"] })");
    BeginWithRequirements(R"("AllRequiredTagsForAllHeroes": ["Event_Cook"])");
    Open(UiId::BattlePreparation, "socks_10");
    See("Required Hero");
    TapSlot(0);
    See("Required hero!");
    EXPECT_FALSE(Sees("HeroList"));
}

TEST_F(BattlePreparationTest, ReadyNeedsAPlayAndEnergyAndCountsOnce) {
    Begin(NewPlayer().Finished("meadow_01").Level(15).Has("energy_campaign", 35));
    UseUpPlays("meadow_01");
    Open(UiId::BattlePreparation, "meadow_02");
    EXPECT_FALSE(IsEnabled("Ready"));
    clock.Advance(std::chrono::minutes(5)); // the sixth unit of energy
    Wait(2);
    EXPECT_TRUE(IsEnabled("Ready"));
    Tap("BackButton");
    Wait(0.5);

    Open(UiId::BattlePreparation, "meadow_01");
    EXPECT_FALSE(IsEnabled("Ready"));
    const LateGateway late(std::chrono::seconds(2));
    clock.Advance(GetService<IDateTimeService>().CalculateTimeUntilDailyReset());
    Wait(1);
    EXPECT_FALSE(IsEnabled("Ready"));
    Wait(10);
    EXPECT_EQ(TextOf("Plays"), "5");
    ASSERT_TRUE(IsEnabled("Ready"));

    auto& ready = OnTop("Ready");
    Submit(ready);
    Submit(ready);
    WaitFor(UiId::CombatHybrid);
    WaitUntil("the loading overlay has closed", [] { return !IsOpen(UiId::LoadingOverlay); }, 30);
    EXPECT_FALSE(IsOpen(UiId::BattlePreparation));
}

TEST_F(BattlePreparationTest, TakesNoTapWhileTheTeamIsSavedAndKeepsItOnFailure) {
    Begin();
    Open(UiId::BattlePreparation, "meadow_01");
    TapSlot(0);
    gateway->Stop();
    Submit(Slot(1));
    for (const auto* button : {"Ready", "BackButton", "HomeButton", "Slot3", "HeroList"})
        EXPECT_EQ(HitTest(ScreenCenter(OnTop(button))).object->name, "SaveBlocker") << button;

    WaitFor(UiId::ConnectionError);
    EXPECT_THAT(failures.Take(), Not(IsEmpty()));
    EXPECT_FALSE(Sees("SaveBlocker"));
    EXPECT_THAT(ShownTeam(), ElementsAre("Bram", "Fenna", "Mogga"));
    EXPECT_EQ(ShownTeam(), SavedTeam());
}

TEST_F(BattlePreparationTest, ShowsTheTeamBeforeTheGatewayHasSavedIt) {
    Begin();
    GetService<GlobalStateService>().CurrentDungeonIdState.Update("meadow_01");
    {
        StalledReply slow(*this, "player/teams/*/combatants");
        GetService<IUiService>().CreateAndShow(UiId::BattlePreparation);
        slow.WaitForRequest();
        slow.WaitUntil("the portraits have loaded", [&] { return PortraitIn(0) && PortraitIn(1) && PortraitIn(2); });
        EXPECT_THAT(ShownTeam(), ElementsAre("Bram", "Fenna", "Mogga"));
        EXPECT_THAT(TextOf("SkillText"), HasSubstr("Good Morning!"));
        EXPECT_FALSE(IsEnabled("Ready"));
    }
    Wait(0.5);
    EXPECT_TRUE(IsEnabled("Ready"));
}

TEST_F(BattlePreparationTest, SwapIsKeptWhenTheScreenIsOpenedAgainBeforeItIsSaved) {
    Begin();
    Open(UiId::BattlePreparation, "meadow_01");
    TapSlot(0);
    {
        StalledReply slow(*this, "player/teams/*/combatants");
        slow.Tap(ScreenCenter(Slot(1)));
        slow.WaitForRequest();
        slow.GoBack();
        GetService<IUiService>().CreateAndShow(UiId::BattlePreparation);
        slow.Frames(30);
    }
    Wait(1);
    EXPECT_THAT(ShownTeam(), ElementsAre("Fenna", "Bram", "Mogga"));
    Tap("Ready");
    WaitFor(UiId::CombatHybrid);
    EXPECT_THAT(SavedTeam(), ElementsAre("Fenna", "Bram", "Mogga"));
}

TEST_F(BattlePreparationTest, FailedPortraitLeavesTheButtonsUsable) {
    const TempContent content;
    remove_all(content.path / "bundles/mogga3d");
    Begin();
    Open(UiId::BattlePreparation, "meadow_01");
    EXPECT_THAT(failures.Take(), testing::Contains(HasSubstr("portrait of Mogga")));
    EXPECT_TRUE(PortraitIn(1) && !PortraitIn(2));
    EXPECT_TRUE(IsEnabled("Ready") && IsEnabled("BackButton") && IsEnabled("HomeButton"));
}

TEST_F(BattlePreparationTest, StudiosGoBackToTheirPoolAfterChangesAndDuringALoad) {
    Begin(NewPlayer().Owns("Drubb").Owns("Tilly").Owns("Ugmar"));
    const auto studiosInUse = [&] { return world.root().Find("PhotoStudios")->children().size(); };
    const auto views = world.FindAll<CharacterView>().size();
    GetService<GlobalStateService>().CurrentDungeonIdState.Update("meadow_01");
    GetService<IUiService>().CreateAndShow(UiId::BattlePreparation);
    WaitUntil("the studios are taken", [&] { return world.FindAll<PhotoStudio>().size() == 4; });
    ASSERT_FALSE(PortraitIn(3));
    GetService<IUiService>().CloseCurrent();
    Wait(1);
    EXPECT_EQ(studiosInUse(), 0u);
    EXPECT_EQ(world.FindAll<CharacterView>().size(), views);

    Open(UiId::BattlePreparation, "meadow_01");
    for (int change = 0; change < 10; ++change) {
        TapSlot(0);
        ASSERT_THAT(Offered(), Not(IsEmpty()));
        const auto chosen = Offered().front();
        TapAt(ScreenCenter(Screen().GetInChildren<HeroCollectionListItem>()->object()));
        WaitUntil(chosen + " stands there", [&] { return PortraitIn(0)->object().name == chosen; }, 2);
        Wait(0.3);
    }
    EXPECT_EQ(studiosInUse(), 4u);
    EXPECT_EQ(world.FindAll<CharacterView>().size(), views + 4);
}

struct PreparationRun : BattlePreparationTest {
    void TestBody() override {}
};

TEST(BattlePreparationRestartTest, PlayerWithoutATeamGetsAFittingOne) {
    const TempFolder saves;
    const auto file = saves.path / "player.json";
    PreparationRun().Begin({}, file);
    auto saved = json::parse(*ReadFile(file));
    saved.at("Teams") = json::array();
    ReplaceFile(file, json::serialize(saved));

    PreparationRun run;
    run.Begin({}, file);
    EXPECT_THAT(run.failures.Take(), ElementsAre(HasSubstr("avatar")));
    run.Open(UiId::BattlePreparation, "meadow_01");
    EXPECT_THAT(run.ShownTeam(), ElementsAre("Bram", "Fenna", "Mogga"));
    run.Tap("Ready");
    run.WaitFor(UiId::CombatHybrid);
}

TEST(BattlePreparationRestartTest, HeroFromTheListReplacesTheLeaderForGood) {
    const TempFolder saves;
    {
        PreparationRun run;
        run.Begin(NewPlayer().Owns("Drubb").Owns("Tilly"), saves.path / "player.json");
        run.Open(UiId::BattlePreparation, "meadow_01");
        const auto skill = run.TextOf("SkillText");
        run.TapSlot(0);
        ASSERT_THAT(run.Offered(), ElementsAre("Tilly"));
        run.DoubleTap("HeroCard");
        run.Wait(0.5);
        EXPECT_THAT(run.ShownTeam(), ElementsAre("Tilly", "Fenna", "Mogga", "Drubb"));
        EXPECT_EQ(run.PortraitIn(0)->object().name, "Tilly");
        EXPECT_NE(run.TextOf("SkillText"), skill);
        EXPECT_EQ(run.CountSaves(), 2);
    }
    PreparationRun run;
    run.Begin({}, saves.path / "player.json");
    EXPECT_THAT(SavedTeam(), ElementsAre("Tilly", "Fenna", "Mogga", "Drubb"));
}

} // namespace Korvane::Client
