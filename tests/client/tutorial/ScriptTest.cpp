#include "client/foundation/scenes/ISceneService.h"
#include "client/foundation/scenes/LoadingOverlays.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/state/GlobalStateService.h"
#include "client/services/dungeons/DungeonService.h"
#include "client/services/islands/IslandService.h"
#include "client/services/profile/IPlayerProfileService.h"
#include "client/services/resources/PlayerResourceService.h"
#include "client/services/roster/ICharacterService.h"
#include "client/services/roster/TeamService.h"
#include "client/start/Bootstrapper.h"
#include "client/tutorial/FtueDirectorBlueprints.h"
#include "client/tutorial/FtuePresenter.h"
#include "client/tutorial/ObjectTagService.h"
#include "engine/assets/Resources.h"
#include "engine/render/Screen.h"
#include "engine/ui/Canvas.h"
#include "gateway/ApiGatewayClient.h"
#include "gateway/clients/PlayerClients.h"
#include "tests/client/HandPlayer.h"
#include "tests/client/TutorialPlayer.h"
#include "tests/common/GameDataScope.h"
#include <fstream>

// The game's own tutorial, played as a whole.
namespace Korvane::Client {
using namespace testing;
using Sandbox::NewPlayer;

/// One run of the game with its own script.
struct TutorialRun : TutorialApp {
    TutorialPlayer player{*this};
    HandPlayer hand{*this};

    /// `later` is the time since the first run began.
    TutorialRun(const TempFolder& data, const Sandbox::LocalGateway& gateway, TimeSpan later = {}) {
        clock.Advance(later);
        StartTutorial(data, gateway);
    }
    /// From the map, with no lesson in the way.
    void StartBattle(const std::string& dungeon) {
        GetService<GlobalStateService>().CurrentDungeonIdState.Update(dungeon);
        GetService<IUiService>().CreateAndShow(UiId::DungeonInfoDialog);
        Wait(1);
        Tap("Start");
        Wait(1.5);
        Tap("Ready");
        WaitForScene(SceneNames::GetCorrectCombatScene(), 1.5);
    }
};

static std::int64_t BalanceOf(const std::string& resourceId) {
    return GetService<PlayerResourceService>().Get(resourceId)->Amount;
}

struct ScriptTest : ServicesTest {
    const GameDataScope gameData;
    std::optional<Sandbox::LocalGateway> gateway{Sandbox::GatewayOptions{.seed = 1}};

    std::ptrdiff_t Requests(std::string_view start, std::string_view end = "") const {
        return std::ranges::count_if(gateway->Requests(),
                                     [&](const auto& each) { return each.starts_with(start) && each.ends_with(end); });
    }
    /// As if an earlier run had completed these steps.
    void MarkDone(std::vector<std::string> steps) const {
        std::ofstream(data.path / FtueStepsCompleted::FileName) << ToJson(FtueStepsCompleted{std::move(steps)});
    }
    void ExpectEverythingPaidOnce() const {
        EXPECT_EQ(GetService<IPlayerProfileService>().Model().PlayerProfile.Value()->Level, 2);
        EXPECT_EQ(GetService<ICharacterService>().GetByCharacterId(AsGuid("Fenna"))->PlayerCombatant.Value()->Level, 2);
        EXPECT_EQ(Requests("POST combat/resolve"), 1);
        EXPECT_EQ(Requests("GET player/profile/levelup"), 1);
        EXPECT_EQ(Requests("GET player/combatants/", "/levelup"), 1);
        EXPECT_EQ(Requests("GET gifts/daily/", "/claim"), 1);
        const auto& gateway = GetService<Gateway::ApiGatewayClient>();
        for (const auto& balance : gateway.PlayerResources().GetPlayerResources())
            EXPECT_EQ(BalanceOf(balance->ResourceId), balance->Amount) << balance->ResourceId;
    }
};

static bool Overlap(const Rect& a, const Rect& b) {
    return a.min.x < b.max().x && b.min.x < a.max().x && a.min.y < b.max().y && b.min.y < a.max().y;
}

/// The words fit their bubble, which covers no card. The hole lies on the target, and the dialog is on the screen and
/// clear of the hole.
static void ExpectLessonFits(TutorialRun& run, const FtueStepBehaviour& lesson) {
    if (const auto text = run.world.Find<FtuePresenter>()->object().Find("Views/Bubble/Text")) {
        const vec2 room = text->rect().size;
        EXPECT_LE(text->Get<Label>()->PreferredSize(room.x).y, room.y) << text->Get<Label>()->text;
    }
    const auto bubble = run.world.Find<FtuePresenter>()->object().Find("Views/Panel/Bubble");
    if (bubble && !HandPlayer::IsOver())
        for (const auto& card : run.hand.Cards())
            EXPECT_FALSE(Overlap(ScreenRectOf(*bubble), ScreenRectOf(card->object())));
    if (!run.Sees("Hole")) return;
    const auto* highlight = &lesson;
    while (highlight->Type != FtueStepBehaviourType::ShowHighlight) --highlight;
    const auto hole = run.player.Hole();
    const Rect screen{{0, 0}, Screen::Get().size()};
    EXPECT_TRUE(hole.Contains(ScreenRectOf(GetObjectByTag(highlight->ObjectTag)).center()));
    for (const auto* part : {"Views/Panel/Bubble", "Views/Panel/Face", "Views/Bubble/Body"}) {
        const auto shown = run.world.Find<FtuePresenter>()->object().Find(part);
        if (!shown) continue;
        const auto area = ScreenRectOf(*shown), middle = Rect{area.min + area.size * 0.1f, area.size * 0.8f};
        EXPECT_FALSE(Overlap(middle, hole)) << part;
        EXPECT_TRUE(screen.Contains(middle.min) && screen.Contains(middle.max())) << part;
    }
}

TEST_F(ScriptTest, LeadsANewPlayerToTheEndWhileTheWindowChangesShape) {
    TutorialRun run(data, *gateway);
    run.player.beforeActing = [&](const FtueStepBehaviour& lesson) {
        if (TutorialApp::CurrentStep() == "first_battle") run.Wait(5); // until the cards are dealt
        for (const float width : {960, 1680, 1280}) {
            SCOPED_TRACE(lesson.FtueStepBehaviourAnalyticsDescription + " at " + std::to_string(int(width)));
            run.SetScreenSize({width, 720});
            run.Wait(0.1);
            ExpectLessonFits(run, lesson);
        }
    };
    run.player.PlayToTheEnd();
    ExpectEverythingPaidOnce();
    EXPECT_EQ(Requests("POST combat/start"), 2);
    EXPECT_THAT(
        LocalPersistentDataWrapper().TryLoad<FtueStepsCompleted>(FtueStepsCompleted::FileName).value().StepsCompleted,
        ElementsAre("story", "kitchen_door", "map", "first_battle", "dawn", "grow", "shop"));
    run.Wait(0.5);
    EXPECT_FALSE(run.world.Find<FtuePresenter>());

    GetService<IUiService>().CloseUntilRoot();
    run.StartBattle("meadow_02");
    ASSERT_TRUE(run.hand.WaitForMove());
    const auto played = run.hand.Cards().front()->CardId;
    run.hand.TapCard(0);
    ASSERT_TRUE(run.hand.WaitForMove());
    EXPECT_NE(run.hand.Cards().front()->CardId, played);
    run.Tap("SkipButton");
    run.WaitFor("Enemy turn", 5);
}

TEST_F(ScriptTest, KillBetweenTheTeamsRequestAndTheStoredStepRepeatsTheStory) {
    const TempFolder atTheKill;
    {
        TutorialRun run(data, *gateway);
        run.player.PlayUntil([&] { return run.Sees("Open the door"); });
        const auto team = GetService<TeamService>().GetPlayerTeam()->Team()->Id;
        gateway->Rewrite("player/teams/" + team.ToString() + "/combatants", [&](std::string body) {
            if (is_empty(atTheKill.path)) copy(data.path, atTheKill.path, std::filesystem::copy_options::recursive);
            return body;
        });
        run.player.PlayToStep("kitchen_door");
    }
    ASSERT_FALSE(is_empty(atTheKill.path));
    TutorialRun run(atTheKill, *gateway, std::chrono::minutes(1));
    run.player.PlayUntil([&] { return run.IsIn("Main"); });
    EXPECT_EQ(run.CurrentStep(), "story");
    run.player.PlayToLesson("greeting");
}

TEST_F(ScriptTest, GoesOnAfterEveryKill) {
    const auto resolved = [&] { return Requests("POST combat/resolve") > 0; };
    const auto isAtLesson = [](std::string description) {
        return [description] {
            return TutorialApp::tutorial().GetCurrentStepBehaviour()->FtueStepBehaviourAnalyticsDescription ==
                   description;
        };
    };
    const auto afterRequest = [&](const char* start, const char* end) {
        return [=, this] { return MainQueue::Current().WaitForWorkers(), Requests(start, end) > 0; };
    };
    const struct {
        std::function<bool()> kill;
        std::string step, scene, seen; // after the restart
    } kills[] = {
        {isAtLesson("drag card"), "kitchen_door", "FtueHybridCombat", "ContinueArrow"},
        {isAtLesson("start dungeon"), "map", "Main", "Hole"},
        {[] { return TutorialApp::CurrentStep() == "first_battle"; }, "first_battle", "Main", "PlayButton"},
        {resolved, "dawn", "Main", "Level up!"},
        {isAtLesson("level up hero"), "grow", "Main", "Hole"},
        {afterRequest("GET player/combatants/", "/levelup"), "shop", "Main", "ContinueArrow"},
        {afterRequest("GET gifts/daily/", "/claim"), "shop", "Main", "ContinueArrow"},
    };
    std::optional<TutorialRun> run(std::in_place, data, *gateway);
    TimeSpan later{};
    for (const auto& [kill, step, scene, seen] : kills) {
        SCOPED_TRACE("the restart at " + step);
        run->player.PlayUntil(kill);
        later += std::chrono::seconds(int(run->world.realTime) + 1);
        run.emplace(data, *gateway, later);
        run->player.PlayUntil([&] {
            EXPECT_TRUE(scene == "Main" || !run->world.FindScene("Main"));
            return run->IsIn(scene);
        });
        EXPECT_EQ(run->CurrentStep(), step);
        run->WaitFor(seen, 10);
        if (step == "first_battle") run->StartBattle("meadow_01");
    }
    run->player.PlayToTheEnd();
    ExpectEverythingPaidOnce();
}

/// Everything that a player may do instead of the lesson.
static void TryWrongFingers(TutorialRun& run, const FtueStepBehaviour& lesson) {
    if (!run.Sees("Hole") || lesson.ClickToContinue) return;
    const auto* awaited = run.tutorial().GetCurrentStepBehaviour();
    const auto screen = GetService<IUiService>().Current();
    const auto hole = run.player.Hole();
    const vec2 size = Screen::Get().size();
    const vec3 camera = Camera::Main()->object().WorldPosition();
    for (const vec2 pixel : {vec2(hole.min.x - 20, hole.center().y), vec2(hole.max().x + 20, hole.center().y),
                             size * vec2(0.952f, 0.083f) /* a battle's skip-turn button */, size * vec2(0.04f, 0.94f)})
        if (!hole.Contains(pixel)) run.player.TapAt(pixel);
    run.DragFrom(size * vec2(0.1f, 0.5f), size * vec2(0.2f, 0.1f));
    run.Press(Key::Escape);

    if (lesson.Type == FtueStepBehaviourType::WaitForCardUse) {
        run.DragFrom(hole.center(), {-hole.size.x, 0});
        run.Wait(0.6);
        for (std::size_t card = 0; card < run.hand.Cards().size(); ++card)
            if (run.hand.Cards()[card]->CardId != lesson.Card->Id) run.hand.TapCard(card);
    } else if (lesson.Type == FtueStepBehaviourType::WaitForCardMove) {
        run.hand.TapCard(1);
        const std::pair<std::size_t, vec2> drags[] = {
            {1, {0.25f, 0}}, {1, {0, 0.3f}}, {2, {0.09f, 0}}, {2, {-0.25f, 0}}};
        for (const auto& [card, way] : drags) {
            run.DragFrom(run.hand.PixelOf(card), way * size);
            run.Wait(0.6);
        }
    }
    run.Wait(0.6);
    SCOPED_TRACE(lesson.FtueStepBehaviourAnalyticsDescription);
    EXPECT_EQ(run.tutorial().GetCurrentStepBehaviour(), awaited);
    EXPECT_EQ(GetService<IUiService>().Current(), screen);
    EXPECT_LT(glm::distance(Camera::Main()->object().WorldPosition(), camera), 0.5f);
    EXPECT_LT(glm::distance(run.player.Hole().center(), hole.center()), 4);
}

TEST_F(ScriptTest, WrongFingersAndDoubleTapsSkipNothing) {
    TutorialRun run(data, *gateway);
    std::vector<int> lessons;
    run.player.tapsTwice = true;
    run.player.beforeActing = [&](const FtueStepBehaviour& lesson) {
        const int index = lesson.FtueStepBehaviourAnalyticsIndex;
        if (index != 0 && (lessons.empty() || lessons.back() != index)) lessons.push_back(index);
        TryWrongFingers(run, lesson);
    };
    run.player.PlayToTheEnd();
    ExpectEverythingPaidOnce();
    std::vector<int> authored;
    for (const auto& step : Resources::Load<const FtueSteps>("Ftue/FtueSteps")->Steps)
        for (const auto& behaviour : step.BehaviourList)
            if (const int index = behaviour.FtueStepBehaviourAnalyticsIndex) authored.push_back(index);
    EXPECT_EQ(lessons, authored);
}

TEST_F(ScriptTest, CardPushedIntoTheLeftPanelLandsInItsPlace) {
    MarkDone({"story"});
    TutorialRun run(data, *gateway);
    run.player.PlayToLesson("drag card");
    const vec2 start = run.hand.PixelOf(1);
    run.Touch(Touch::Phase::Began, start);
    for (float way = 10; way < 500; way += 10) run.Touch(Touch::Phase::Moved, start - vec2(way, 0));
    EXPECT_FALSE(run.IsAt(FtueStepBehaviourType::WaitForCardMove)) << "the finger is still down";
    run.Touch(Touch::Phase::Ended, start - vec2(500, 0));
    run.player.PlayToLesson("play merged card");
    EXPECT_EQ(run.hand.Cards().size(), 4u);
}

TEST_F(ScriptTest, LessonWhoseFeatureOpensLateIsFollowedByNoneThatWasTaught) {
    MarkDone({"story", "kitchen_door", "map", "first_battle", "dawn", "shop"});
    TutorialRun run(data, *gateway);
    run.WaitForScene("Main", 1.5);
    EXPECT_EQ(run.CurrentStep(), "grow");
    EXPECT_EQ(GetService<FtueService>().GoToNextStep(), nullptr);
}

TEST_F(ScriptTest, EndsOnAServerWithoutDailyGifts) {
    RemoveOptionalConfigs(*gateway);
    MarkDone({"story", "kitchen_door", "map", "first_battle", "dawn", "grow"});
    TutorialRun run(data, *gateway);
    run.player.PlayToTheEnd();
}

TEST_F(ScriptTest, WaitsForTheGiftOfASlowServer) {
    gateway->Fail("gifts/daily/claimed", {.status = 503, .times = 5});
    MarkDone({"story", "kitchen_door", "map", "first_battle", "dawn", "grow"});
    TutorialRun run(data, *gateway);
    run.player.PlayToTheEnd();
    EXPECT_EQ(Requests("GET gifts/daily/", "/claim"), 1);
    run.failures.Take();
}

TEST_F(ScriptTest, DawnWaitsForTheWinAfterALeftAndALostBattle) {
    MarkDone({"story", "kitchen_door"});
    TutorialRun run(data, *gateway);
    const auto expectFreeMap = [&] {
        run.WaitForScene("Main", 1.5);
        run.Wait(5);
        EXPECT_EQ(run.CurrentStep(), "dawn");
        EXPECT_FALSE(run.world.Find<FtuePresenter>());
    };
    run.player.PlayToStep("dawn");
    run.hand.WaitForMove();
    run.Press(Key::Escape);
    run.Wait(0.6);
    run.Tap("Yes");
    expectFreeMap();

    run.StartBattle("meadow_01");
    while (run.hand.WaitForMove() && !HasFailure()) run.hand.DragCard(0, 1); // spends a move and harms nobody
    ASSERT_TRUE(App::IsOpen(UiId::DefeatScreen));
    run.hand.LeaveEndScreens();
    expectFreeMap();

    run.StartBattle("meadow_01");
    run.player.PlayToLesson("player level");
    run.See("Level up!");
}

TEST_F(ScriptTest, GatewayAwayAtTheJumpShowsTheErrorAndTheNextStartGoesOn) {
    for (const auto* path : {"health", "player/teams"}) {
        SCOPED_TRACE(path);
        TutorialRun run(data, *gateway);
        run.player.PlayUntil([&] { return run.Sees("Open the door"); });
        gateway->Fail(path, {.status = 503, .times = 100});
        run.player.PlayUntil([] { return App::IsOpen(UiId::ConnectionError); });
        run.Wait(1);
        const auto dialog = GetService<IUiService>().Current();
        EXPECT_EQ(dialog->Blueprint().Id, UiId::ConnectionError);
        EXPECT_TRUE(dialog->object().ActiveInScene());
        EXPECT_EQ(CanvasesTopFirst().size(), 1u);
        EXPECT_EQ(run.CurrentStep(), "story");
        run.failures.Take();
        gateway->Fail(path, {.times = 0});
    }
    TutorialRun run(data, *gateway);
    run.player.PlayToLesson("greeting");
}

TEST_F(ScriptTest, ExperiencedPlayerSeesNoTutorialOnANewInstallation) {
    gateway.emplace(Sandbox::GatewayOptions{.player = NewPlayer().Level(3).Finished("meadow_01")});
    TutorialRun run(data, *gateway);
    run.EnterHub();
    EXPECT_TRUE(run.tutorial().IsFtueDone());
    EXPECT_FALSE(run.world.Find<FtuePresenter>());
}

TEST_F(ScriptTest, DamagedProgressFileBeginsWithTheStory) {
    std::ofstream(data.path / FtueStepsCompleted::FileName) << R"({"StepsCompleted": ["story", "kitch)";
    TutorialRun run(data, *gateway);
    run.AcceptTerms();
    run.WaitFor("Next", 10);
}

// ---- the script against the game's data

static void ExpectCharacterExists(const FtueCharacterPtr& character) {
    if (character) EXPECT_TRUE(GetService<ICharacterService>().GetByCharacterId(character->Id)) << character->name;
}

static bool HasAbility(const FtueCharacterPtr& character, const FtueCardPtr& card) {
    const auto model = GetService<ICharacterService>().GetByCharacterId(character->Id);
    return model && std::ranges::count(model->Blueprint->ActiveAbilityIds, card->Ability->Id) == 1;
}

static void ExpectNamesExist(const FtueStepBehaviour& behaviour, const std::vector<FtueCharacterPtr>& team) {
    using enum FtueStepBehaviourType;
    ExpectCharacterExists(behaviour.Character);
    for (const auto& hero : behaviour.Characters) ExpectCharacterExists(hero);
    if (const auto& card = behaviour.Card)
        EXPECT_TRUE(std::ranges::any_of(team, [&](const auto& hero) { return HasAbility(hero, card); })) << card->name;
    if (!behaviour.TemplatePath.empty()) EXPECT_TRUE(Resources::Load<FtueViewBehaviourBase>(behaviour.TemplatePath));
    if (!behaviour.DungeonId.empty()) EXPECT_TRUE(GetService<DungeonService>().Get(behaviour.DungeonId));
    if (!behaviour.CampaignId.empty()) EXPECT_NO_THROW(GetService<IIslandService>().Get(behaviour.CampaignId));
    if (behaviour.Type == ShowUiScreen || behaviour.Type == CloseUiScreen)
        EXPECT_TRUE(Resources::Load<const UiRepository>("UI/UISettings")->Get(behaviour.UiType));
    const auto* act =
        dynamic_cast<const FtueHybridAbilityExecutionDirectorBlueprint*>(behaviour.CombatDirectorBlueprint.get());
    if (!act) return;
    EXPECT_TRUE(HasAbility(act->CurrentCharacter, act->Card)) << act->Card->name;
    for (const auto& effect : act->FtueAbilityEffects) ExpectCharacterExists(effect.CharacterTarget);
}

TEST_F(ScriptTest, NamesOnlyWhatTheGameHas) {
    TutorialRun run(data, *gateway);
    run.WaitUntil("the game has started", Bootstrapper::IsStarted);
    std::vector<FtueCharacterPtr> team;
    for (const auto& step : Resources::Load<const FtueSteps>("Ftue/FtueSteps")->Steps)
        for (const auto& behaviour : step.BehaviourList) {
            SCOPED_TRACE(step.Id + " " + std::to_string(&behaviour - step.BehaviourList.data()));
            if (!behaviour.Characters.empty()) team = behaviour.Characters;
            ExpectNamesExist(behaviour, team);
        }
    EXPECT_EQ(team.size(), 3u);
}

} // namespace Korvane::Client
