#include "client/combat/CombatService.h"
#include "client/combat/directors/HybridWaveStartedDirector.h"
#include "client/combat/end/CombatEndedDirector.h"
#include "client/combat/end/EndScreens.h"
#include "client/combat/input/AbilityCardMessages.h"
#include "client/combat/scene/CombatHybridScene.h"
#include "client/combat/targets/ICharacterPresentation.h"
#include "client/foundation/messages/ITinyMessengerService.h"
#include "client/foundation/messages/Messages.h"
#include "client/foundation/objects/GameObjectPoolService.h"
#include "client/foundation/scenes/ISceneService.h"
#include "client/foundation/state/GlobalStateService.h"
#include "client/foundation/ui/IUiService.h"
#include "client/heroes/resources/IResourceFacade.h"
#include "client/heroes/roster/TeamService.h"
#include "client/map/nodes/MapNodeService.h"
#include "combat_engine/hybrid/CombatManager.h"
#include "combat_engine/hybrid/HandController.h"
#include "common/data/Files.h"
#include "common/events/SignalBus.h"
#include "engine/assets/Content.h"
#include "engine/assets/Types.h"
#include "engine/audio/SoundEngine.h"
#include "engine/device/Device.h"
#include "engine/stage/ParticleSystem.h"
#include "engine/ui/Button.h"
#include "gateway/ApiGatewayClient.h"
#include "gateway/clients/PlayerClients.h"
#include "tests/client/Game.h"
#include "tests/client/OwnContent.h"
#include <malloc.h>
#include <random>
#include <semaphore>
#include <thread>

namespace Korvane::Client {
using testing::AllOf, testing::ElementsAre, testing::HasSubstr;

// ---- the real scene, in which the computer also plays for the player

struct Mischief {
    bool isPlayedByHand = false;
    bool directorFails = false;
    std::function<void()> whenAbilityExecutes; // on the battle's thread
    std::function<void()> whenWon;             // on the main thread
    Subscription executing, completed;
    std::vector<std::weak_ptr<Combat::CombatState>> battles;
    std::string seen, views; // one letter for each thing
};

/// Stands for the enemies, so that one of them can be marked.
struct Figure : ICharacterPresentation {
    vec3 GetPosition() const override { return vec3(0); }
    vec3 GetHeadAnchor() const override { return vec3(0); }
    void SetUltimateCharge(int) override {}
};
struct Marker : CombatMarkerBase {
    void Show(bool state) override {
        if (state) World::Get().Part<Mischief>().seen += 'm';
    }
    void SetPosition(vec3) override {}
    void Updated() override {
        auto& views = World::Get().Part<Mischief>().views;
        const auto view = Camera::Main()->object().Get<CameraBrain>()->Live();
        if (view && !views.ends_with(view->object().name[0])) views += view->object().name[0];
    }
};

struct ClumsyDirector : ICombatDirector {
    Task<> ExecuteAsync() override { throw Exception("stumbles"); }
};
struct ClumsyFactory : CombatDirectorFactoryBase {
    explicit ClumsyFactory(Combat::CombatManagerBase& combatManager) {
        Listen(combatManager.WaveStarted, [this](auto&) { DirectorCreated(std::make_shared<ClumsyDirector>()); });
    }
};

class ComputerBattle : public CombatHybridScene {
    BOOST_DESCRIBE_CLASS(ComputerBattle, (CombatHybridScene), (), (), ())

    std::unique_ptr<IHybridInputHandler> CreatePlayerInput() override {
        if (World::Get().Part<Mischief>().isPlayedByHand) return CombatHybridScene::CreatePlayerInput();
        return std::make_unique<AiHybridInputHandler>(state());
    }
    CombatDirectorController::Factories CreateDirectorFactories(Combat::Hybrid::CombatManager& combatManager,
                                                                const std::string& signature) override {
        auto& mischief = World::Get().Part<Mischief>();
        mischief.battles.push_back(state().weak_from_this());
        _markers.emplace(nullptr, SceneObject::Make("Marker").Add<Marker>());
        for (auto& wave : state().Dungeon.AllWaves)
            for (auto& enemy : wave.Npcs.Combatants)
                enemy.Metadata.Add<std::shared_ptr<ICharacterPresentation>>(std::make_shared<Figure>());
        if (mischief.whenAbilityExecutes)
            mischief.executing =
                combatManager.AbilityExecuting.Subscribe([&mischief](auto&) { mischief.whenAbilityExecutes(); });
        if (mischief.whenWon)
            mischief.completed = combatManager.CombatCompleted.Subscribe(
                [&mischief](auto&) { MainQueue::Post([&] { mischief.whenWon(); }); });
        auto factories = CombatHybridScene::CreateDirectorFactories(combatManager, signature);
        if (mischief.directorFails) factories.push_back(std::make_shared<ClumsyFactory>(combatManager));
        return factories;
    }
};

// ---- the game from its start

struct BattleTest : PlayedGame {
    const OwnContent content;

    BattleTest() {
        ComponentTypes::Add<ComputerBattle>();
        WriteScene();
    }
    /// The game's own scene, in which the computer also plays for the player.
    void WriteScene() {
        const auto scene = content.path / "scenes/CombatHybrid.json";
        auto text = ReadFile(scene).value();
        text.replace(text.find("\"CombatHybridScene\""), 19, "\"ComputerBattle\"");
        ReplaceFile(scene, text);
    }

    void Fight(const std::string& dungeon) {
        The<GlobalStateService>().CurrentDungeonIdState.Update(dungeon);
        The<GlobalStateService>().PlayerTeamIdState.Update(The<TeamService>().GetPlayerTeam()->Team()->Id);
        The<ISceneService>().LoadScene(SceneNames::CombatHybrid);
    }
    void GoOn(UiId from) {
        WaitFor(from);
        Tap("Go on");
        Wait(0.1);
    }
    /// Until the player can play a card, or the battle is over.
    bool WaitForTurn() {
        const auto& model = The<CombatService>().CombatModel;
        const auto isOver = [] { return The<IUiService>().CurrentScreen()->Blueprint().Id == UiId::VictoryScreen; };
        WaitUntil("the player's turn comes", [&] { return model.CanPlayCard || isOver(); });
        return model.CanPlayCard;
    }
    void ComeHome() {
        WaitFor("Hall");
        Wait(1);
        EXPECT_FALSE(The<ISceneService>().IsSceneLoaded(SceneNames::CombatHybrid));
        EXPECT_FALSE(The<IUiService>().GetById(UiId::CombatHybrid));
        EXPECT_FALSE(The<IUiService>().GetById(UiId::LoadingOverlay));
        EXPECT_FALSE(The<IUiService>().GetById(UiId::WaveTransitionOverlay));
        EXPECT_FALSE(The<IUiService>().GetById(UiId::TurnBannerOverlay));
    }
};

TEST_F(BattleTest, IsWonAfterAReconnect) {
    Begin();
    const auto coins = The<IResourceFacade>().SoftCurrencyResource().Amount();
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
    GoOn(UiId::VictoryScreen);
    WaitFor("Rewards");
    Wait(0.6);
    Picture("battle-rewards");
    GoOn(UiId::RewardsScreen);
    ComeHome();

    EXPECT_EQ(The<IResourceFacade>().SoftCurrencyResource().Amount(), coins + 110);
    EXPECT_EQ(The<MapNodeService>().Get("meadow_01")->Resolved->Rating, 3);
    EXPECT_EQ(CountRequests("POST combat/resolve"), 2);
}

TEST_F(BattleTest, IsLostWithoutAWordToTheGateway) {
    Begin(Sandbox::NewPlayer().Finished("meadow_11"));
    int heard = 0;
    auto& messenger = The<ITinyMessengerService>();
    const auto listening = messenger.Subscribe<LoadingEventMessage>([&](auto&) { ++heard; });
    Fight("meadow_12");
    WaitFor("Your turn");
    EXPECT_THAT(SoundEngine::Get().PlayingNow(),
                testing::Contains(testing::Field(&SoundEngine::Playing::event, "Music_Battle_Green")));
    GoOn(UiId::DefeatScreen);
    ComeHome();
    messenger.Publish(LoadingEventMessage(""));
    EXPECT_EQ(heard, 1); // the battle has ended its own subscriptions alone
    EXPECT_EQ(CountRequests("POST combat/resolve"), 0);
    EXPECT_FALSE(The<GlobalStateService>().CombatResultState.Get());
}

TEST_F(BattleTest, GoesOnWhenADirectorFailsAndEndsWhenTheGatewayRefusesIt) {
    Begin();
    world.Part<Mischief>().directorFails = true;
    gateway->Fail("combat/resolve", {.status = 403, .times = 1});
    Fight("meadow_01");
    GoOn(UiId::VictoryScreen);
    ComeHome(); // nobody knows of any rewards
    EXPECT_THAT(failures.Take(), ElementsAre(HasSubstr("stumbles"), HasSubstr("stumbles"), HasSubstr("stumbles"),
                                             HasSubstr("CombatValidation")));
    EXPECT_EQ(CountRequests("POST combat/resolve"), 1);
}

struct PlayedBattleTest : BattleTest {
    std::string& seen = world.Part<Mischief>().seen;
    void OnWave(const WaveStartedSignal&) { seen += 'w'; }
    void OnChosen(const SelectEnemyTargetSignal&) { seen += 'c'; }
};

TEST_F(PlayedBattleTest, ShowsEachWaveThenEachTurnThenWhomToStrike) {
    Begin();
    world.Part<Mischief>().isPlayedByHand = true;
    The<SignalBus>().Subscribe<WaveStartedSignal>({*this, &PlayedBattleTest::OnWave});
    auto& model = The<CombatService>().CombatModel;
    const auto room = model.WaveChanged.Subscribe([&](int index) { seen += std::to_string(index); });
    Fight("meadow_01");
    Wait(0.5);
    const auto turn = model.CurrentCombatantType.Changed.Subscribe(
        [&](auto&, auto type) { seen += type == CombatantType::Player ? 'p' : 'e'; });

    for (std::size_t card = 0; WaitForTurn(); ++card) {
        The<SignalBus>().Fire(AbilityCardUseMessage{model.Deck.at(card % model.Deck.size()).Id});
        Wait(0.1);
    }
    EXPECT_THAT(seen, testing::MatchesRegex("w0(pm+|e)+w1(pm+|e)+w2(pm+|e)+"));
    EXPECT_THAT(world.Part<Mischief>().views, testing::MatchesRegex("N[TE]+N[TE]+N[TE]+"));
}

TEST_F(PlayedBattleTest, SaysWhoIsChosenAlsoWhenPoisonHasEndedTheLastWave) {
    Begin();
    world.Part<Mischief>().isPlayedByHand = true;
    Fight("meadow_01");
    Wait(1);
    WaitForTurn();
    auto& battle = *world.Part<Mischief>().battles.back().lock();
    const auto kill = [](Combat::CombatantState& fighter) {
        Combat::StatusEffectState poison;
        poison.Target = &fighter;
        fighter.CurrentStats.SetStat(poison, Model::Stat::Health, FixedPoint(0));
    };
    const auto turn = battle.Manager->TurnStarted.Subscribe([&](auto&) {
        if (battle.Dungeon.CurrentWaveIndex == 0)
            std::ranges::for_each(battle.Dungeon.AllWaves[0].Npcs.Combatants, kill);
    });
    The<SignalBus>().Fire(AbilityCardUseMessage()); // ends the turn
    Wait(0.1);
    WaitForTurn();
    ASSERT_EQ(battle.Dungeon.CurrentWaveIndex, 1);
    The<SignalBus>().Subscribe<SelectEnemyTargetSignal>({*this, &PlayedBattleTest::OnChosen});
    kill(battle.Dungeon.CurrentWave()->Npcs.Combatants[0]);
    The<SignalBus>().Fire(AbilityCardMoveMessage{The<CombatService>().CombatModel.Deck.at(0).Id, 0});
    Wait(0.1);
    EXPECT_THAT(seen, HasSubstr("c"));
}

TEST_F(BattleTest, IsPlayedByHandAndGivenUp) {
    Begin();
    world.Part<Mischief>().isPlayedByHand = true;
    Fight("meadow_01");
    WaitFor("Your turn");
    Press(Key::Escape);
    Wait(2); // the banner goes, the question stays
    EXPECT_EQ(SoundEngine::Get().State("Pause_Game"), "Paused");
    Tap("No");
    Wait(0.6);
    EXPECT_EQ(SoundEngine::Get().State("Pause_Game"), "Unpaused");
    const auto& model = The<CombatService>().CombatModel;
    const auto play = [&](const Guid& card) {
        EXPECT_TRUE(model.CanPlayCard);
        The<SignalBus>().Fire(AbilityCardUseMessage{card});
        Wait(0.5);
    };
    const auto isInHand = [&](const Guid& card) {
        return std::ranges::count(model.Deck, card, &Combat::Hybrid::Card::Id) > 0;
    };
    ASSERT_FALSE(model.Deck.empty());
    const auto first = model.Deck[0].Id;
    play(AsGuid("ace")); // nobody has it
    auto& heroes = world.Part<Mischief>().battles.back().lock()->Players;
    auto& ability = GetCombatant(heroes, model.Deck[0]).GetAbility(model.Deck[0].Ability->Id);
    ability.IsMuted = true;
    play(first); // its hero is silenced
    ability.IsMuted = false;
    EXPECT_TRUE(isInHand(first));
    play(first);
    EXPECT_FALSE(isInHand(first));

    Tap("Back");
    Wait(0.6);
    Tap("No");
    Wait(0.6);
    EXPECT_TRUE(model.CanPlayCard);
    Tap("Back");
    Wait(0.6);
    Tap("Yes");
    Press(Key::Escape); // on the way home already
    ComeHome();
    EXPECT_FALSE(The<IUiService>().GetById(UiId::GenericDialog));
}

TEST_F(BattleTest, SurvivesWhateverThePlayerPresses) {
    Begin(Sandbox::NewPlayer().Has("energy_campaign", 10'000));
    world.Part<Mischief>().isPlayedByHand = true;
    std::mt19937 random(3);
    const auto one = [&](auto&& all) { return all[random() % all.size()]; };
    for (int battle = 0; battle < 8; ++battle) {
        Fight("meadow_01");
        Wait(1);
        for (int i = 0; i < 60 && !Sees("Hall"); ++i) {
            const auto& hand = The<CombatService>().CombatModel.Deck;
            const auto buttons = world.FindAll<Button>(false);
            const int what = int(random() % 6);
            if (what == 0) Press(Key::Escape);
            if (what == 1)
                The<GlobalStateService>().AutoCombatModelState.Get()->InputMode.Set(
                    one(std::array{PlayerInputMode::Manual, PlayerInputMode::Auto}));
            if (what == 2 && !buttons.empty()) {
                const vec2 at = Middle(one(buttons)->object());
                Touch(Touch::Phase::Began, at);
                Touch(Touch::Phase::Ended, at);
            }
            if (what > 2 && !hand.empty()) The<SignalBus>().Fire(AbilityCardUseMessage{one(hand).Id});
            Wait(one(std::array{0., 0.1, 1.}));
        }
        The<ITinyMessengerService>().Publish(ButtonEventMessage("GoToLevelSelectScreen"));
        ComeHome();
        EXPECT_FALSE(The<IUiService>().GetById(UiId::GenericDialog));
    }
}

TEST_F(BattleTest, IsLeftWhenTheRulesHaveFailed) {
    Begin();
    world.Part<Mischief>().isPlayedByHand = true;
    Fight("meadow_01");
    Wait(1);
    WaitForTurn();
    The<SignalBus>().Fire(AbilityCardMoveMessage{The<CombatService>().CombatModel.Deck.at(0).Id, 99});
    Wait(1);
    ComeHome();
    EXPECT_THAT(failures.Take(), ElementsAre(HasSubstr("The hand has no place 99.")));
}

TEST_F(BattleTest, IsLeftWhenItsEndCannotBeShown) {
    Begin();
    remove(content.path / "resources/UI/Combat/VictoryScreen.json");
    Fight("meadow_01");
    Wait(2);
    ComeHome();
    EXPECT_THAT(failures.Take(), testing::Contains(HasSubstr("the end of a battle")));
}

TEST_F(BattleTest, NobodyAsksWhetherToLeaveItWhenItIsOver) {
    Begin(Sandbox::NewPlayer().Finished("meadow_11"));
    const auto goBack = [&](UiId from) {
        WaitFor(from);
        Press(Key::Escape);
        Wait(0.1);
        EXPECT_FALSE(The<IUiService>().GetById(UiId::GenericDialog));
    };
    Fight("meadow_12");
    goBack(UiId::DefeatScreen);
    ComeHome();
    bool isWon = false;
    world.Part<Mischief>().whenWon = [&] { isWon = true; };
    Fight("meadow_01");
    WaitFor("Your turn");
    Press(Key::Escape); // nobody answers, and the battle goes on
    while (!isWon) Frame();
    Tap("Yes"); // too late: it has been won
    goBack(UiId::VictoryScreen);
    goBack(UiId::RewardsScreen);
    ComeHome();
}

TEST_F(BattleTest, CanBeLeftInTheMiddleOfAnAction) {
    Begin();
    std::binary_semaphore begun(0), mayEnd(0);
    world.Part<Mischief>().whenAbilityExecutes = [&, here = std::this_thread::get_id(), first = true]() mutable {
        if (std::this_thread::get_id() == here || !std::exchange(first, false)) return;
        begun.release();
        mayEnd.acquire();
    };
    const auto frames = [&](int count) { // a busy worker doesn't hold them up
        while (count--) {
            clock.Advance(std::chrono::milliseconds(33));
            world.Frame(0.033);
        }
    };
    Fight("meadow_01");
    for (int i = 0; !begun.try_acquire_for(std::chrono::milliseconds(1)); ++i) {
        if (i == 30'000) mayEnd.release();
        ASSERT_LT(i, 30'000) << "Waited in vain until an ability executes";
        frames(1);
    }
    The<ITinyMessengerService>().Publish(ButtonEventMessage("GoToLevelSelectScreen"));
    frames(60);
    EXPECT_TRUE(The<ISceneService>().IsSceneLoaded(SceneNames::CombatHybrid));
    mayEnd.release();
    ComeHome();
    EXPECT_EQ(CountRequests("POST combat/resolve"), 0);
}

TEST_F(BattleTest, CountsAlthoughThePlayerLeavesTooEarly) {
    Begin();
    world.Part<Mischief>().whenWon = [] {
        The<ITinyMessengerService>().Publish(ButtonEventMessage("GoToLevelSelectScreen"));
        The<GlobalStateService>().CurrentDungeonIdState.Update("meadow_02"); // the next one is chosen
    };
    Fight("meadow_01");
    WaitUntil("the battle is sent", [this] { return CountRequests("POST combat/resolve") > 0; });
    ComeHome();
    EXPECT_TRUE(The<MapNodeService>().Get("meadow_01")->Resolved);
    EXPECT_FALSE(The<GlobalStateService>().CombatResultState.Get()); // or the next battle would show it
}

TEST_F(BattleTest, WaitsForAServerThatIsGone) {
    Begin({}, data.path / "player.json");
    world.Part<Mischief>().whenWon = [this] { gateway->Stop(); };
    Fight("meadow_01");
    WaitFor("Reconnect");
    EXPECT_EQ(failures.Take().size(), 1u);
    const auto address = gateway->Address();
    const int port = std::stoi(address.substr(address.rfind(':') + 1));
    gateway.emplace(Sandbox::GatewayOptions{.stateFile = data.path / "player.json", .port = port});
    Wait(0.6);
    Tap("Reconnect");
    GoOn(UiId::VictoryScreen);
    GoOn(UiId::RewardsScreen);
    ComeHome();
    EXPECT_EQ(CountRequests("POST combat/resolve"), 1);
}

TEST_F(BattleTest, CanBeLeftWhileSomethingIsAnnounced) {
    Begin();
    for (const auto* announced : {"Your turn", "Onwards!"}) {
        Fight("meadow_01");
        WaitFor(announced);
        The<ITinyMessengerService>().Publish(ButtonEventMessage("GoToLevelSelectScreen"));
        ComeHome();
    }
}

TEST_F(BattleTest, CanBeLeftBeforeItBegins) {
    Begin();
    Fight("meadow_01");
    WaitUntil("its screen opens", [] { return bool(The<IUiService>().GetById(UiId::CombatHybrid)); });
    The<ITinyMessengerService>().Publish(ButtonEventMessage("GoToLevelSelectScreen"));
    Wait(2);
    ComeHome();
    EXPECT_TRUE(world.Part<Mischief>().battles.empty());
}

TEST_F(BattleTest, ThatCannotBeginLeadsBack) {
    Begin();
    Fight("");
    Wait(2);
    ComeHome();
    EXPECT_THAT(failures.Take(), ElementsAre(HasSubstr("a battle")));

    rename(content.path / "bundles/meadow", content.path / "meadow");
    Fight("meadow_01");
    Wait(2);
    ComeHome();
    rename(content.path / "meadow", content.path / "bundles/meadow");
    EXPECT_THAT(failures.Take(), ElementsAre(HasSubstr("meadow bundle does not exist")));

    Fight("meadow_09"); // still locked
    Wait(2);
    EXPECT_THAT(failures.Take(), ElementsAre(HasSubstr("a battle")));
    See("Connection lost"); // as after every request that fails
    EXPECT_TRUE(DeviceSettings::Get().sleeps);
    EXPECT_TRUE(The<ISceneService>().IsSceneLoaded(SceneNames::CombatHybrid));
}

TEST_F(BattleTest, LeavesNothingBehind) {
    Begin(Sandbox::NewPlayer().Has("energy_campaign", 10'000));
    const auto fight = [&] {
        Fight("tutorial");
        GoOn(UiId::VictoryScreen);
        GoOn(UiId::RewardsScreen);
        ComeHome();
    };
    const auto objects = [&] {
        int count = 0;
        world.root().Visit([&](auto&) { return ++count; });
        return count;
    };
    for (int i = 0; i < 5; ++i) fight(); // whatever is made once is there now
    const auto memory = mallinfo2().uordblks;
    const int objectsBefore = objects();
    for (int i = 0; i < 45; ++i) fight();
    EXPECT_EQ(CountRequests("POST combat/resolve"), 50);
    EXPECT_EQ(world.Part<Mischief>().battles.size(), 50u);
    EXPECT_EQ(objects(), objectsBefore);
    EXPECT_LT(mallinfo2().uordblks, memory + 1'000'000);
    const auto alive = std::ranges::count_if(world.Part<Mischief>().battles, [](auto& it) { return !it.expired(); });
    EXPECT_EQ(alive, 1);                               // the last one's heroes are still known
    const auto& pools = The<IGameObjectPoolService>(); // older than the last scene
    EXPECT_TRUE(pools.GetObject<CharacterBar>("CharacterBar"));
    EXPECT_TRUE(pools.GetObject<ParticleSystem>("FX_CharacterFlash_Ultimate_Blue"));
    EXPECT_FALSE(The<GlobalStateService>().AutoCombatModelState.Get()->InputMode.Changed.HasSubscribers());
    EXPECT_FALSE(The<GlobalStateService>().CombatSpeedModelState.Get()->Speed.Changed.HasSubscribers());
}

} // namespace Korvane::Client
