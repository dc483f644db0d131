#include "client/combat/CombatService.h"
#include "client/combat/directors/WaveStartedDirector.h"
#include "client/combat/end/CombatEndedDirector.h"
#include "client/combat/hud/end/VictoryScreenView.h"
#include "client/combat/input/AbilityCardMessages.h"
#include "client/combat/scene/CombatHybridScene.h"
#include "client/foundation/messages/ITinyMessengerService.h"
#include "client/foundation/messages/Messages.h"
#include "client/foundation/messages/TinyMessengerService.h"
#include "client/foundation/objects/GameObjectPoolService.h"
#include "client/foundation/scenes/ISceneService.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/state/GlobalStateService.h"
#include "client/services/nodes/MapNodeService.h"
#include "client/services/resources/IResourceFacade.h"
#include "client/services/roster/TeamService.h"
#include "client/services/time/ITimekeeperAdapter.h"
#include "combat_engine/hybrid/CombatManager.h"
#include "combat_engine/hybrid/HandController.h"
#include "combat_engine/recording/CombatResult.h"
#include "common/data/Files.h"
#include "common/events/SignalBus.h"
#include "engine/assets/Content.h"
#include "engine/assets/Types.h"
#include "engine/audio/SoundEngine.h"
#include "engine/device/Device.h"
#include "engine/ui/controls/Button.h"
#include "gateway/ApiGatewayClient.h"
#include "gateway/clients/PlayerClients.h"
#include "tests/client/Game.h"
#include "tests/client/TempContent.h"
#include <malloc.h>
#include <random>
#include <regex>
#include <semaphore>
#include <thread>

namespace Korvane::Client {
using testing::AllOf, testing::ElementsAre, testing::HasSubstr;

// ---- the real scene, with the AI playing for the player

struct BattleHooks {
    bool manualInput = false;
    bool directorFails = false;
    std::function<void()> onAbilityExecuting; // on the battle's thread
    std::function<void()> onVictory;          // on the main thread
    Subscription completed;
    std::vector<std::weak_ptr<Combat::CombatState>> battles;
    std::string trace, cameras; // one letter per event, and per camera
};

struct RecordingMarker : CombatMarkerBase {
    void Show(bool state) override {
        if (state) World::Get().Singleton<BattleHooks>().trace += 'm';
    }
    void SetPosition(vec3) override {}
    void Updated() override {
        auto& cameras = World::Get().Singleton<BattleHooks>().cameras;
        const auto view = Camera::Main()->object().Get<CameraBrain>()->Live();
        if (view && !cameras.ends_with(view->object().name[0])) cameras += view->object().name[0];
    }
};

/// Runs code in the middle of an action, outside the engine's events, whose locks the main thread may need.
struct AbilityHook : Combat::StatusEffectState {
    AbilityHook(Combat::CombatantState& hero, const std::function<void()>& call) : call(call) { Target = &hero; }
    void AbilityExecuted(const Model::Ability&) override { call(); }
    const std::function<void()>& call;
};

struct ThrowingDirector : ICombatDirector {
    Task<> ExecuteAsync() override { throw Exception("director failed"); }
};
struct ThrowingDirectorFactory : CombatDirectorFactoryBase {
    explicit ThrowingDirectorFactory(Combat::CombatManagerBase& combatManager) {
        Listen(combatManager.WaveStarted, [this](auto&) { DirectorCreated(std::make_shared<ThrowingDirector>()); });
    }
};

class AiPlayedScene : public CombatHybridScene {
    BOOST_DESCRIBE_CLASS(AiPlayedScene, (CombatHybridScene), (), (), ())

    std::unique_ptr<IHybridInputHandler> CreatePlayerInput() override {
        if (World::Get().Singleton<BattleHooks>().manualInput) return CombatHybridScene::CreatePlayerInput();
        return std::make_unique<AiHybridInputHandler>(state());
    }
    CombatDirectorController::Factories CreateDirectorFactories(Combat::Hybrid::CombatManager& combatManager,
                                                                const std::string& signature) override {
        auto& hooks = World::Get().Singleton<BattleHooks>();
        hooks.battles.push_back(state().weak_from_this());
        _markers.emplace(nullptr, SceneObject::Make("Marker").Add<RecordingMarker>());
        if (hooks.onAbilityExecuting)
            for (auto& hero : state().Players.Combatants)
                hero.StatusEffects.push_back(std::make_unique<AbilityHook>(hero, hooks.onAbilityExecuting));
        if (hooks.onVictory)
            hooks.completed = combatManager.CombatCompleted.Subscribe(
                [&hooks](auto&) { MainQueue::Post([&] { hooks.onVictory(); }); });
        auto factories = CombatHybridScene::CreateDirectorFactories(combatManager, signature);
        if (hooks.directorFails) factories.push_back(std::make_shared<ThrowingDirectorFactory>(combatManager));
        return factories;
    }
};

// ---- tests of the whole app

struct BattleTest : GameplayTest {
    const TempContent content;

    BattleTest() {
        ComponentTypes::Add<AiPlayedScene>();
        WriteScene();
    }
    /// Replaces the real scene's component with one in which the AI plays for the player.
    void WriteScene() {
        ReplaceFile(content.path / "scenes/CombatHybrid.json",
                    R"({ "name": "CombatHybrid", "use": "parts/combat/HybridBattle", "scene": "AiPlayedScene" })");
    }

    void Fight(const std::string& dungeon) {
        GetService<GlobalStateService>().CurrentDungeonIdState.Update(dungeon);
        GetService<GlobalStateService>().PlayerTeamIdState.Update(
            GetService<TeamService>().GetPlayerTeam()->Team()->Id);
        GetService<ISceneService>().LoadScene(SceneNames::CombatHybrid);
    }
    void BeginFirstTurnByHand() {
        Begin();
        world.Singleton<BattleHooks>().manualInput = true;
        Fight("meadow_01");
        WaitFor("Your turn");
        Wait(2.6); // until the banner has closed
    }
    void DismissScreen(UiId from) {
        WaitFor(from);
        if (from == UiId::RewardsScreen && Sees("SkipRewards")) Tap("SkipRewards"), Wait(0.5);
        if (from != UiId::RewardsScreen) Wait(2.1);
        Tap("Continue");
        Wait(0.1);
    }
    /// Waits until the player can play a card (true) or the battle is over (false).
    bool WaitForTurn() {
        const auto& model = GetService<CombatService>().CombatModel;
        const auto isOver = [] {
            return GetService<IUiService>().CurrentScreen()->Blueprint().Id == UiId::VictoryScreen;
        };
        WaitUntil("the player's turn comes", [&] { return model.CanPlayCard || isOver(); });
        return model.CanPlayCard;
    }
    void ExpectReturnToHub() {
        WaitFor("MainScreen");
        Wait(1);
        EXPECT_FALSE(GetService<ISceneService>().IsSceneLoaded(SceneNames::CombatHybrid));
        EXPECT_FALSE(IsOpen(UiId::CombatHybrid));
        EXPECT_FALSE(IsOpen(UiId::LoadingOverlay));
        EXPECT_FALSE(IsOpen(UiId::WaveTransitionOverlay));
        EXPECT_FALSE(IsOpen(UiId::TurnBannerOverlay));
        EXPECT_TRUE(DeviceSettings::Get().allowsSleep);
    }
};

TEST_F(BattleTest, IsWonAfterAReconnect) {
    Begin();
    const auto coins = GetService<IResourceFacade>().SoftCurrencyResource().Amount();
    gateway->Fail("combat/resolve", {.status = 503, .times = 1});
    Fight("meadow_01");
    WaitFor("Reconnect");
    EXPECT_THAT(failures.Take(), ElementsAre(AllOf(HasSubstr(R"("Actions":[{)"), HasSubstr(R"("Signature":"")"))));
    Wait(0.6);
    Picture("battle-reconnect");
    gateway->Fail("node/resolved", {.status = 503, .times = 1}); // when the battle itself has been accepted
    Tap("Reconnect");
    Wait(2);
    EXPECT_EQ(failures.Take().size(), 1u);
    Tap("Reconnect");
    WaitFor("Victory!");
    Wait(0.6);
    EXPECT_TRUE(Sees("Third")); // star
    Picture("battle-victory");
    DismissScreen(UiId::VictoryScreen);
    DismissScreen(UiId::RewardsScreen);
    ExpectReturnToHub();

    EXPECT_EQ(GetService<IResourceFacade>().SoftCurrencyResource().Amount(), coins + 110);
    EXPECT_EQ(GetService<MapNodeService>().Get("meadow_01")->Resolved->Rating, 3);
    EXPECT_EQ(CountRequests("POST combat/resolve"), 2);
    EXPECT_THAT(Find("Recharge")->Get<Label>()->text, HasSubstr("Next Breakfast in: "));
}

TEST_F(BattleTest, IsAskedForAgainWhenTheAnswerCannotBeRead) {
    Begin();
    const auto coins = GetService<IResourceFacade>().SoftCurrencyResource().Amount();
    std::vector<std::string> spoiled{"{}", "null", "[]", R"({ "Loot": )"};
    gateway->Rewrite("combat/resolve", [&](auto body) {
        if (!spoiled.empty()) body = spoiled.back(), spoiled.pop_back();
        return body;
    });
    Fight("meadow_01");
    for (int answer = 0; answer < 4; ++answer) {
        WaitFor("Reconnect");
        Wait(0.6);
        EXPECT_EQ(failures.Take().size(), 1u);
        Tap("Reconnect");
        Wait(0.6);
    }
    DismissScreen(UiId::VictoryScreen);
    DismissScreen(UiId::RewardsScreen);
    ExpectReturnToHub();
    EXPECT_EQ(GetService<IResourceFacade>().SoftCurrencyResource().Amount(), coins + 110);
    EXPECT_TRUE(GetService<MapNodeService>().Get("meadow_01")->Resolved);
}

TEST_F(BattleTest, DefeatIsNotSentToTheGateway) {
    Begin(Sandbox::NewPlayer().Finished("meadow_11"));
    int heard = 0;
    auto& messenger = GetService<ITinyMessengerService>();
    const auto listening = messenger.Subscribe<LoadingEventMessage>([&](auto&) { ++heard; });
    auto& result = GetService<GlobalStateService>().CombatResultState;
    result.Update(std::make_shared<Combat::CombatResult>()); // of the battle before
    Fight("meadow_12");
    WaitFor("Your turn");
    EXPECT_THAT(SoundEngine::Get().PlayingNow(),
                testing::Contains(testing::Field(&SoundEngine::Playing::event, "Music_Battle_Green")));
    DismissScreen(UiId::DefeatScreen);
    ExpectReturnToHub();
    messenger.Publish(LoadingEventMessage(""));
    EXPECT_EQ(heard, 1); // the battle removed only its own subscriptions
    EXPECT_EQ(CountRequests("POST combat/resolve"), 0);
    EXPECT_FALSE(result.Get()); // or the hub would celebrate it again
}

TEST_F(BattleTest, ContinuesWhenADirectorThrows) {
    Begin();
    world.Singleton<BattleHooks>().directorFails = true;
    Fight("meadow_01");
    DismissScreen(UiId::VictoryScreen);
    DismissScreen(UiId::RewardsScreen);
    ExpectReturnToHub();
    EXPECT_THAT(failures.Take(),
                ElementsAre(HasSubstr("director failed"), HasSubstr("director failed"), HasSubstr("director failed")));
}

TEST_F(BattleTest, EndsWithoutAVictoryWhenTheGatewayRejectsIt) {
    Begin();
    gateway->Fail("combat/resolve", {.status = 403, .times = 1});
    Fight("meadow_01");
    WaitFor("Oh well");
    Wait(0.6);
    Picture("battle-refused");
    Tap("Oh well");
    ExpectReturnToHub();
    EXPECT_THAT(failures.Take(), ElementsAre(HasSubstr("CombatValidation")));
    EXPECT_EQ(CountRequests("POST combat/resolve"), 1);
}

struct ManualBattleTest : BattleTest {
    std::string& trace = world.Singleton<BattleHooks>().trace;
    void OnWave(const WaveStartedSignal&) { trace += 'w'; }
    void OnTargetSelected(const SelectEnemyTargetSignal&) { trace += 'c'; }
};

TEST_F(ManualBattleTest, PresentsWavesTurnsAndMarkersInOrder) {
    Begin();
    world.Singleton<BattleHooks>().manualInput = true;
    GetService<SignalBus>().Subscribe<WaveStartedSignal>({*this, &ManualBattleTest::OnWave});
    auto& model = GetService<CombatService>().CombatModel;
    const auto room = model.WaveChanged.Subscribe([&](int index) { trace += std::to_string(index); });
    Fight("meadow_01");
    Wait(0.5);
    const auto turn = model.CurrentCombatantType.Changed.Subscribe(
        [&](auto&, auto type) { trace += type == CombatantType::Player ? 'p' : 'e'; });

    for (std::size_t card = 0; WaitForTurn(); ++card) {
        GetService<SignalBus>().Fire(AbilityCardUseMessage{model.Deck.at(card % model.Deck.size()).Id});
        Wait(0.1);
    }
    EXPECT_THAT(trace, testing::MatchesRegex("w0(pm+|em*)+w1(pm+|em*)+w2(pm+|em*)+"));
    EXPECT_THAT(world.Singleton<BattleHooks>().cameras, testing::MatchesRegex("N[TE]+N[TE]+N[TE]+"));
}

TEST_F(ManualBattleTest, SignalsTheNewTargetAfterPoisonEndedAWave) {
    Begin();
    world.Singleton<BattleHooks>().manualInput = true;
    Fight("meadow_01");
    Wait(1);
    WaitForTurn();
    auto& battle = *world.Singleton<BattleHooks>().battles.back().lock();
    const auto kill = [](Combat::CombatantState& combatantState) {
        Combat::StatusEffectState poison;
        poison.Target = &combatantState;
        combatantState.CurrentStats.SetStat(poison, Model::Stat::Health, FixedPoint(0));
    };
    const auto turn = battle.Manager->TurnStarted.Subscribe([&](auto&) {
        if (battle.Dungeon.CurrentWaveIndex == 0)
            std::ranges::for_each(battle.Dungeon.AllWaves[0].Npcs.Combatants, kill);
    });
    GetService<SignalBus>().Fire(AbilityCardUseMessage()); // ends the turn
    Wait(0.1);
    WaitForTurn();
    ASSERT_EQ(battle.Dungeon.CurrentWaveIndex, 1);
    GetService<SignalBus>().Subscribe<SelectEnemyTargetSignal>({*this, &ManualBattleTest::OnTargetSelected});
    kill(battle.Dungeon.CurrentWave()->Npcs.Combatants[0]);
    GetService<SignalBus>().Fire(AbilityCardMoveMessage{GetService<CombatService>().CombatModel.Deck.at(0).Id, 0});
    Wait(0.1);
    EXPECT_THAT(trace, HasSubstr("c"));
}

TEST_F(BattleTest, QuitDialogSetsThePausedAudioState) {
    Begin();
    world.Singleton<BattleHooks>().manualInput = true;
    Fight("meadow_01");
    WaitFor("Your turn");
    Press(Key::Escape);
    Wait(2); // the banner closes, the dialog stays
    EXPECT_EQ(SoundEngine::Get().State("Pause_Game"), "Paused");
    Tap("No");
    Wait(0.6);
    EXPECT_EQ(SoundEngine::Get().State("Pause_Game"), "Unpaused");
}

TEST_F(BattleTest, LeavingAFastBattleReturnsToNormalSpeed) {
    Begin();
    world.Singleton<BattleHooks>().manualInput = true;
    Fight("meadow_01");
    WaitFor("Your turn");
    const auto& clock = GetService<ITimekeeperAdapter>().GetCombatClock(); // heroes on the screens run by it too
    Tap("1X");
    EXPECT_GT(clock.localTimeScale, 1);
    Press(Key::Escape);
    Wait(2);
    Tap("Yes");
    ExpectReturnToHub();
    EXPECT_EQ(clock.localTimeScale, 1);
}

TEST_F(BattleTest, IgnoresCardsThatCannotBePlayed) {
    BeginFirstTurnByHand();
    const auto& model = GetService<CombatService>().CombatModel;
    const auto play = [&](const Guid& card) {
        EXPECT_TRUE(model.CanPlayCard);
        GetService<SignalBus>().Fire(AbilityCardUseMessage{card});
        Wait(0.5);
    };
    const auto isInHand = [&](const Guid& card) {
        return std::ranges::count(model.Deck, card, &Combat::Hybrid::Card::Id) > 0;
    };
    ASSERT_FALSE(model.Deck.empty());
    const auto first = model.Deck[0].Id;
    play(AsGuid("ace")); // not in the hand
    auto& ability = model.Deck[0].Owner->GetAbility(model.Deck[0].Ability->Id);
    ability.IsMuted = true;
    play(first); // its hero is silenced
    ability.IsMuted = false;
    EXPECT_TRUE(isInHand(first));
    play(first);
    EXPECT_FALSE(isInHand(first));
}

TEST_F(BattleTest, IsForfeitedOnlyAfterConfirmation) {
    BeginFirstTurnByHand();
    const auto& model = GetService<CombatService>().CombatModel;
    Tap("Back");
    Wait(0.6);
    Tap("No");
    Wait(0.6);
    EXPECT_TRUE(model.CanPlayCard);
    Tap("Back");
    Wait(0.6);
    Tap("Yes");
    Press(Key::Escape); // already returning to the hub
    ExpectReturnToHub();
    EXPECT_FALSE(IsOpen(UiId::GenericDialog));
}

TEST_F(BattleTest, SurvivesRandomInput) {
    Begin(Sandbox::NewPlayer().Has("energy_campaign", 10'000));
    world.Singleton<BattleHooks>().manualInput = true;
    std::mt19937 random(3);
    const auto one = [&](auto&& all) { return all[random() % all.size()]; };
    for (int battle = 0; battle < 8; ++battle) {
        Fight("meadow_01");
        Wait(1);
        for (int i = 0; i < 60 && !Sees("MainScreen"); ++i) {
            const auto& hand = GetService<CombatService>().CombatModel.Deck;
            const auto buttons = world.FindAll<Button>(false);
            const int what = int(random() % 6);
            if (what == 0) Press(Key::Escape);
            if (what == 1)
                GetService<GlobalStateService>().AutoCombatModelState.Get()->InputMode.Set(
                    one(std::array{PlayerInputMode::Manual, PlayerInputMode::Auto}));
            if (what == 2 && !buttons.empty()) TapAt(ScreenCenter(one(buttons)->object()));
            if (what > 2 && !hand.empty()) GetService<SignalBus>().Fire(AbilityCardUseMessage{one(hand).Id});
            Wait(one(std::array{0., 0.1, 1.}));
        }
        GetService<ITinyMessengerService>().Publish(ButtonEventMessage(ButtonIds::GoToLevelSelectScreen));
        ExpectReturnToHub();
        EXPECT_FALSE(IsOpen(UiId::GenericDialog));
    }
}

TEST_F(BattleTest, ExitsWhenTheCombatEngineThrows) {
    Begin();
    world.Singleton<BattleHooks>().manualInput = true;
    Fight("meadow_01");
    Wait(1);
    WaitForTurn();
    GetService<SignalBus>().Fire(AbilityCardMoveMessage{GetService<CombatService>().CombatModel.Deck.at(0).Id, 99});
    Wait(1);
    ExpectReturnToHub();
    EXPECT_THAT(failures.Take(), ElementsAre(HasSubstr("The hand has no place 99.")));
}

TEST_F(BattleTest, ExitsWhenTheEndScreenIsMissing) {
    Begin();
    remove(content.path / "resources/UI/Combat/VictoryScreen.json");
    Fight("meadow_01");
    Wait(2);
    ExpectReturnToHub();
    EXPECT_THAT(failures.Take(), testing::Contains(HasSubstr("the end of a battle")));
}

TEST_F(BattleTest, HasNoQuitDialogOnceItIsOver) {
    Begin(Sandbox::NewPlayer().Finished("meadow_11"));
    const auto goBack = [&](UiId from) {
        WaitFor(from);
        Press(Key::Escape);
        Wait(0.1);
        EXPECT_FALSE(IsOpen(UiId::GenericDialog));
    };
    Fight("meadow_12");
    goBack(UiId::DefeatScreen);
    ExpectReturnToHub();
    bool isWon = false;
    world.Singleton<BattleHooks>().onVictory = [&] { isWon = true; };
    Fight("meadow_01");
    WaitFor("Your turn");
    Press(Key::Escape); // the dialog stays open while the battle continues
    while (!isWon) Frame();
    Tap("Yes"); // too late: it has been won
    goBack(UiId::VictoryScreen);
    goBack(UiId::RewardsScreen);
    ExpectReturnToHub();
}

TEST_F(BattleTest, CanBeLeftInTheMiddleOfAnAction) {
    Begin();
    std::binary_semaphore begun(0), mayEnd(0);
    world.Singleton<BattleHooks>().onAbilityExecuting = [&, here = std::this_thread::get_id(), first = true]() mutable {
        if (std::this_thread::get_id() == here || !std::exchange(first, false)) return;
        begun.release();
        mayEnd.acquire();
    };
    const auto frames = [&](int count) { // doesn't wait for the blocked worker
        while (count--) {
            clock.Advance(std::chrono::milliseconds(33));
            world.Frame(0.033);
        }
    };
    Fight("meadow_01");
    for (int i = 0; !begun.try_acquire_for(std::chrono::milliseconds(1)); ++i) {
        if (i == 30'000) mayEnd.release();
        ASSERT_LT(i, 30'000) << "Timed out waiting until an ability executes";
        frames(1);
    }
    GetService<ITinyMessengerService>().Publish(ButtonEventMessage(ButtonIds::GoToLevelSelectScreen));
    frames(60);
    EXPECT_TRUE(GetService<ISceneService>().IsSceneLoaded(SceneNames::CombatHybrid));
    mayEnd.release();
    ExpectReturnToHub();
    EXPECT_EQ(CountRequests("POST combat/resolve"), 0);
}

TEST_F(BattleTest, VictoryCountsWhenLeftDuringValidation) {
    Begin();
    world.Singleton<BattleHooks>().onVictory = [] {
        GetService<ITinyMessengerService>().Publish(ButtonEventMessage(ButtonIds::GoToLevelSelectScreen));
        GetService<GlobalStateService>().CurrentDungeonIdState.Update("meadow_02"); // the next one is chosen
    };
    Fight("meadow_01");
    WaitUntil("the battle is sent", [this] { return CountRequests("POST combat/resolve") > 0; });
    ExpectReturnToHub();
    EXPECT_TRUE(GetService<MapNodeService>().Get("meadow_01")->Resolved);
    EXPECT_FALSE(GetService<GlobalStateService>().CombatResultState.Get()); // or the next battle would show it
}

TEST_F(BattleTest, ReconnectsAfterAServerRestart) {
    Begin({}, data.path / "player.json");
    world.Singleton<BattleHooks>().onVictory = [this] { gateway->Stop(); };
    Fight("meadow_01");
    WaitFor("Reconnect");
    EXPECT_EQ(failures.Take().size(), 1u);
    const auto address = gateway->Address();
    const int port = std::stoi(address.substr(address.rfind(':') + 1));
    gateway.emplace(Sandbox::GatewayOptions{.stateFile = data.path / "player.json", .port = port});
    Wait(0.6);
    Tap("Reconnect");
    DismissScreen(UiId::VictoryScreen);
    DismissScreen(UiId::RewardsScreen);
    ExpectReturnToHub();
    EXPECT_EQ(CountRequests("POST combat/resolve"), 1);
}

TEST_F(BattleTest, CanBeLeftWhileABannerShows) {
    Begin();
    for (const auto* announced : {"Your turn", "Onwards!"}) {
        Fight("meadow_01");
        WaitFor(announced);
        GetService<ITinyMessengerService>().Publish(ButtonEventMessage(ButtonIds::GoToLevelSelectScreen));
        ExpectReturnToHub();
    }
}

TEST_F(BattleTest, CanBeLeftBeforeItBegins) {
    Begin();
    Fight("meadow_01");
    WaitUntil("its screen opens", [] { return IsOpen(UiId::CombatHybrid); });
    GetService<ITinyMessengerService>().Publish(ButtonEventMessage(ButtonIds::GoToLevelSelectScreen));
    Wait(2);
    ExpectReturnToHub();
    EXPECT_TRUE(world.Singleton<BattleHooks>().battles.empty());
}

TEST_F(BattleTest, FailedStartReturnsToTheHub) {
    Begin();
    Fight("");
    Wait(2);
    ExpectReturnToHub();
    EXPECT_THAT(failures.Take(), ElementsAre(HasSubstr("a battle")));

    rename(content.path / "bundles/meadow", content.path / "meadow");
    Fight("meadow_01");
    Wait(2);
    ExpectReturnToHub();
    rename(content.path / "meadow", content.path / "bundles/meadow");
    EXPECT_THAT(failures.Take(), ElementsAre(HasSubstr("meadow bundle does not exist")));
}

TEST_F(BattleTest, WithoutKnownEnemiesReturnsToTheHub) {
    gateway.emplace();
    gateway->Rewrite("dungeons", [](const std::string& body) { // as if the game data changed while it was read
        return std::regex_replace(body, std::regex(R"("NpcId":"........)"), R"("NpcId":"00000000)");
    });
    Start(data, *gateway);
    EnterHub();
    Fight("meadow_01");
    Wait(2);
    ExpectReturnToHub();
    EXPECT_THAT(failures.Take(), ElementsAre(HasSubstr("lacks the battle's enemies")));
}

TEST_F(BattleTest, RejectedStartShowsTheConnectionError) {
    Begin();
    Fight("meadow_09"); // still locked
    Wait(2);
    EXPECT_THAT(failures.Take(), ElementsAre(HasSubstr("a battle")));
    See("Connection lost"); // as after every request that fails
    EXPECT_TRUE(DeviceSettings::Get().allowsSleep);
    EXPECT_TRUE(GetService<ISceneService>().IsSceneLoaded(SceneNames::CombatHybrid));
}

TEST_F(BattleTest, RepeatedBattlesDoNotLeak) {
    Begin(Sandbox::NewPlayer().Has("energy_campaign", 10'000));
    const auto fight = [&] {
        Fight("tutorial");
        DismissScreen(UiId::VictoryScreen);
        DismissScreen(UiId::RewardsScreen);
        ExpectReturnToHub();
    };
    const auto pooled = [&] { return world.FindAll<PoolContainer>().at(0)->object().children().size(); };
    const auto objects = [&] {
        int count = 0;
        world.root().Visit([&](const SceneObject& object) { return ++count && !object.Get<PoolContainer>(); });
        return count;
    };
    const auto memoryInUse = [&] { // without the analytics events that the gateway keeps in the same process
        const auto total = mallinfo2().uordblks;
        const auto copy = gateway->AnalyticsEvents();
        return total - (mallinfo2().uordblks - total);
    };
    for (int i = 0; i < 5; ++i) fight(); // warm-up: fills caches and pools
    const auto memory = memoryInUse();
    const int objectsBefore = objects();
    const auto pooledBefore = pooled();
    const auto& messenger = dynamic_cast<TinyMessengerService&>(GetService<ITinyMessengerService>());
    const int subscriptionsBefore = messenger.SubscriptionCount();
    for (int i = 0; i < 45; ++i) fight();
    EXPECT_EQ(CountRequests("POST combat/resolve"), 50);
    EXPECT_EQ(world.Singleton<BattleHooks>().battles.size(), 50u);
    EXPECT_EQ(objects(), objectsBefore);
    EXPECT_LT(pooled(), pooledBefore + 20);     // pools grow to the most that was ever shown at once
    EXPECT_LT(memoryInUse(), memory + 900'000); // pools and caches fill up by some 600 KB
    const auto alive =
        std::ranges::count_if(world.Singleton<BattleHooks>().battles, [](auto& it) { return !it.expired(); });
    EXPECT_EQ(alive, 1);                                      // the global state holds the last battle's heroes
    const auto& pools = GetService<IGameObjectPoolService>(); // pools outlive the scene
    EXPECT_TRUE(pools.GetObject<CharacterBar>("CharacterBar"));
    EXPECT_TRUE(pools.GetObject<ParticleSystemPoolable>("FX_CharacterFlash_Ultimate_Blue"));
    EXPECT_EQ(messenger.SubscriptionCount(), subscriptionsBefore);
    const auto& model = GetService<CombatService>().CombatModel;
    const auto anyHasSubscribers = [](const auto&... events) { return (events.HasSubscribers() || ...); };
    EXPECT_FALSE(anyHasSubscribers(model.OnCardAdd, model.OnCardRemove, model.OnCardMerge, model.OnUltimateMeterChanged,
                                   model.OnAbilityEnabled, model.OnAbilityDisabled, model.AllEnemiesDefeated,
                                   model.WaveChanged, model.CurrentCombatantType.Changed, model.MaxMoves.Changed,
                                   model.DungeonBlueprint.Changed));
    EXPECT_FALSE(GetService<GlobalStateService>().AutoCombatModelState.Get()->InputMode.Changed.HasSubscribers());
    EXPECT_FALSE(GetService<GlobalStateService>().CombatSpeedModelState.Get()->Speed.Changed.HasSubscribers());
}

} // namespace Korvane::Client
