/*
 * Builds the list of places from which a monkey run can begin. An entry pairs a name with a walk
 * that brings a freshly launched game there, and may add a function that alters the gateway's
 * options. On makes an entry from a screen and a list of stages: the stages run in order, then the
 * walk waits until the screen exists. FromHub turns tap paths into such a stage, and AfterLessons
 * makes entries that stop inside the tutorial. Building the list taps nothing; the walks run only
 * when they are called.
 */
#include "tests/app/monkey/StartingPoints.h"
#include "client/foundation/scenes/ISceneService.h"
#include "client/presentation/fighters/CharacterView.h"
#include "client/start/DebugStart.h"
#include "client/store/offers/OfferPromotionLoader.h"
#include "engine/assets/Content.h"
#include "tests/client/HandPlayer.h"
#include "tests/client/Navigator.h"
#include "tests/client/TutorialPlayer.h"

namespace Korvane::Client {
using namespace std::chrono_literals;
using Sandbox::GatewayOptions;

// Stops after that many calls of the player's beforeActing hook. With 0 the stop condition holds
// from the start.
StartingPoint AfterLessons(int count) {
    const auto play = [count](TutorialApp& app) {
        TutorialPlayer player(app);
        int lessons = 0;
        // Hook and stop condition share this local counter by reference, which works because both
        // are used only while this walk runs.
        player.beforeActing = [&](auto&) { ++lessons; };
        // The end of the tutorial is a second way out, so a count above the number of lessons does
        // not keep the walk waiting for one that never comes.
        player.PlayUntil([&] { return lessons >= count || app.tutorial().IsFtueDone(); });
    };
    return {.name = "Lesson" + std::to_string(count), .walkThere = play, .isInTutorial = true};
}

namespace {

using Walk = std::function<void(TutorialApp&)>;

/// The walk ends in the first frame in which that screen exists.
StartingPoint On(UiId screen, std::vector<Walk> stages, std::function<void(GatewayOptions&)> setUp = [](auto&) {}) {
    // Captures copies, because the walk is called long after the arguments are gone. No stages at
    // all is fine: InitialLoadingOverlay only waits for the screen.
    const auto walk = [=](TutorialApp& app) {
        for (const auto& stage : stages) stage(app);
        // IsOpen asks whether the screen exists, not whether it is topmost, so another one may
        // still cover it.
        Navigator{app}.Await(std::string(NameOf(screen)) + " opens", [=] { return App::IsOpen(screen); });
    };
    return {std::string(NameOf(screen)), walk, setUp};
}

// EnterHub waits for the terms and accepts them, so this can only be the first stage of a walk. An
// empty list stops in the hub.
Walk FromHub(std::vector<std::string> taps) {
    return [=](TutorialApp& app) {
        app.EnterHub();
        for (const auto& path : taps) Navigator{app}.Tap(path);
    };
}

// ---- battles

void WinCurrentBattle(TutorialApp& app) { HandPlayer{app}.PlayToTheEnd(); }
void LeaveEndScreens(TutorialApp& app) { HandPlayer{app}.LeaveEndScreens(); }

// Passes turn after turn until WaitForMove reports that no move is left. A failed expectation ends
// the loop too, so a broken test does not go on tapping.
void SkipEveryTurn(TutorialApp& app) {
    while (HandPlayer{app}.WaitForMove() && !testing::Test::HasFailure()) app.Tap("SkipButton");
}

// The key is pressed once the hand is ready for a move, and the question it raises is left open
// for the next step.
void AskToLeaveBattle(TutorialApp& app) {
    HandPlayer{app}.WaitForMove();
    app.Press(Key::Escape);
}

/// As `--show scenes/CombatClassic` does: no dungeon of the map leads there.
void StartInClassicBattle(TutorialApp& app) {
    // Accepts the terms itself, so it takes the place of FromHub. The scene and its context are
    // stored before that, to be in place when the start goes on.
    const auto provider = Content::Get().Template("scenes/CombatClassic").Get<DebugSceneContextProviderBase>();
    app.world.Singleton<DebugStart>() = {SceneNames::CombatClassic, provider};
    app.AcceptTerms();
    app.WaitFor("Ability0");
}

// It doesn't matter which fighter is held, so the one view that Find returns will do. The head
// anchor is projected to the screen to get the point.
void HoldFighter(TutorialApp& app) {
    app.Wait(1);
    app.TapAt(app.ScreenCenter(*app.world.Find<CharacterView>()->Locators().HeadAnchor), 2.6);
}

/// The hub is free, and the remaining lessons wait for a victory.
void LeaveFirstBattle(TutorialApp& app) {
    TutorialPlayer(app).PlayToStep("dawn");
    AskToLeaveBattle(app);
    Navigator{app}.Tap("Yes");
    app.WaitFor(UiId::MainScreen);
}

// ---- the hub

void AllowStorePopups(TutorialApp&) { GetService<StorePopups>().IsEnabled = true; }

// The automatic battle before this has used up the day's plays of meadow_01, so tapping it again
// asks about the limit.
void OpenDailyLimitAfterRewards(TutorialApp& app) {
    const Navigator navigator{app};
    navigator.ReturnTo(UiId::MainScreen);
    navigator.Tap("meadow_01");
}

// The event's screen is already open when the clock jumps eight days, so BATTLE can still be
// tapped although the event is over.
void StartBattleOfEndedEvent(TutorialApp& app) {
    app.clock.Advance(24h * 8);
    Navigator{app}.Tap("BATTLE");
}

// ---- what some of them need of the gateway

void ReachFirstBoss(GatewayOptions& options) { options.player.Finished("meadow_11"); }
// With harbour_10 finished, the walk to DefeatScreen can enter harbour_11, just as meadow_11 opens
// the way to meadow_12.
void ReachSecondBoss(GatewayOptions& options) { options.player.Finished("harbour_10"); }
void GiveEnergy(GatewayOptions& options) { options.player.Has("energy_campaign", 200); }
void GiveUnspentExperience(GatewayOptions& options) { options.player.Level(22).Level(20); }
void GiveTokens(GatewayOptions& options) { options.player.Has("token_drubb", 20); }
void EndTheService(GatewayOptions& options) {
    options.featureGates = {{"GoodbyeMessage", Model::FeatureGateState::Unlocked}};
}

} // namespace

std::vector<StartingPoint> GetStartingPoints() {
    using enum UiId;
    // Several walks share this beginning and go on from it: alone it ends in CombatHybrid, with
    // WinCurrentBattle on VictoryScreen, and with LeaveEndScreens after that on
    // StarCounterOverlay.
    const auto battle = FromHub({"PlayButton", "meadow_01", "Start", "Ready"});
    const auto autoBattle = FromHub({"PlayButton", "meadow_01", "AutoBattle", "Fight"});
    std::vector<StartingPoint> starts{
        On(InitialLoadingOverlay, {}),
        On(MainScreen, {FromHub({})}),
        On(OfferPromotionDialog, {AllowStorePopups, &TutorialApp::AcceptTerms}),
        On(GoodbyeMessageDialog, {&TutorialApp::AcceptTerms}, EndTheService),
        On(PlayerLevelUp, {&TutorialApp::AcceptTerms}, GiveUnspentExperience),
        On(MessageDialog, {FromHub({"Events", "GoButton"}), StartBattleOfEndedEvent}),
        On(DungeonStoryDialog, {FromHub({"PlayButton", "meadow_12"})}, ReachFirstBoss),
        On(RewardsScreen, {autoBattle}),
        On(ResetDailyLimitDialog, {autoBattle, OpenDailyLimitAfterRewards}, GiveEnergy),
        On(CombatHybrid, {battle}),
        On(GenericDialog, {battle, AskToLeaveBattle}),
        On(VictoryScreen, {battle, WinCurrentBattle}),
        On(StarCounterOverlay, {battle, WinCurrentBattle, LeaveEndScreens}),
        On(DefeatScreen, {FromHub({"PlayButton", "harbour_11", "Start", "Ready"}), SkipEveryTurn}, ReachSecondBoss),
        On(CombatClassic, {StartInClassicBattle}),
        On(DetailsDialog, {StartInClassicBattle, HoldFighter}),
        {.name = "NewHero", .walkThere = FromHub({"HeroesButton", "Unlock"}), .setUpGateway = GiveTokens},
        {.name = "FirstBattleLeft", .walkThere = LeaveFirstBattle, .isInTutorial = true},
    };
    // A screen that plain taps can reach needs no entry above; its route is enough.
    for (const auto& route : GetRoutes()) starts.push_back(On(route.screen, {FromHub(route.taps)}));
    // The story, the scripted battle, the map, the first real battle, the hero's level and the shop.
    for (const int lessons : {0, 6, 14, 22, 25, 28, 29, 31, 34}) starts.push_back(AfterLessons(lessons));
    return starts;
}

} // namespace Korvane::Client
