#include "client/combat/CombatService.h"
#include "client/combat/cards/CardEffects.h"
#include "client/combat/cards/CardSubDirector.h"
#include "client/combat/clocks/CombatSpeedController.h"
#include "client/combat/clocks/CombatTaskDelayer.h"
#include "client/combat/clocks/ITimekeeperAdapter.h"
#include "client/combat/directors/CombatDirectorController.h"
#include "client/combat/input/AbilityCardMessages.h"
#include "client/combat/input/HybridInput.h"
#include "client/combat/targets/ICharacterPresentation.h"
#include "client/combat/targets/MarkersSubDirector.h"
#include "combat_engine/hybrid/HandController.h"
#include "common/events/SignalBus.h"
#include "common/tasks/Waits.h"
#include "model/map/Dungeon.h"
#include "tests/engine/WorldTest.h"

namespace Korvane::Client {
using namespace testing;
using Combat::CombatantState, Combat::CombatState, Combat::TeamState, Combat::WaveState;
using Engine::WorldTest;

// ---- directors

struct DirectorsTest : WorldTest {
    struct Factory : CombatDirectorFactoryBase {};

    /// Writes down what it does, and takes so many frames for it.
    struct Director : ICombatDirector {
        Director(std::vector<std::string>& diary, std::string name, int frames = 0)
            : diary(diary), name(std::move(name)), frames(frames) {}
        Task<> ExecuteAsync() override {
            diary.push_back(name);
            for (int i = 0; i < frames; ++i) co_await NextFrame();
            if (frames < 0) throw Exception(name + " has lost the thread");
            if (after) after();
        }
        void Terminate() override { diary.push_back("end of " + name); }
        std::vector<std::string>& diary;
        const std::string name;
        const int frames;
        std::function<void()> after;
    };

    const std::shared_ptr<Factory> factory = std::make_shared<Factory>();
    CombatDirectorController directors{{factory}};

    std::shared_ptr<Director> Create(const std::string& name, int frames = 0) {
        const auto director = std::make_shared<Director>(diary, name, frames);
        factory->DirectorCreated(director);
        return director;
    }
};

TEST_F(DirectorsTest, RunOneAfterAnotherWhateverHappensToOne) {
    Create("wave", 2)->after = [&] { Create("turn"); };
    Create("strike", -1);
    const auto first = directors.ExecuteAsync(), second = directors.ExecuteAsync();
    EXPECT_THAT(diary, ElementsAre("wave"));
    for (int i = 0; i < 8; ++i) world.Frame(0.1);
    EXPECT_TRUE(first.done() && second.done());
    EXPECT_THAT(diary, ElementsAre("wave", "end of wave", "strike", "end of strike", "turn", "end of turn"));
    EXPECT_THAT(failures.Take(), ElementsAre(HasSubstr("strike has lost the thread")));
}

TEST_F(DirectorsTest, EndWithTheBattle) {
    Create("wave", 2)->after = [&] { diary.push_back("too late"); };
    Create("turn");
    directors.ExecuteAsync();
    directors.Terminate();
    Create("strike");
    for (int i = 0; i < 4; ++i) world.Frame(0.1);
    EXPECT_THAT(diary, ElementsAre("wave", "end of wave", "end of turn"));
}

// ---- clocks

TEST_F(WorldTest, ABattleIsAsFastAsThePlayerWants) {
    auto& timekeeper = SceneObject::Make("Clocks").Add<Timekeeper>(
        [](auto& added) { added.clocks["Combat"] = added.clocks["Default"] = 1; });
    TimekeeperAdapter clocks(timekeeper);
    CombatSpeedModel speed{CombatSpeed::DOUBLE};
    CombatTaskDelayer delayer(clocks.GetCombatClock());
    const auto framesFor = [&](float seconds) {
        int frames = 0;
        for (const auto wait = delayer.WaitForAsync(seconds); !wait.done(); ++frames) world.Frame(0.01);
        return frames;
    };
    {
        const CombatSpeedController controller(speed, clocks);
        EXPECT_EQ(framesFor(0), 0);
        EXPECT_NEAR(framesFor(1.4f), 100, 2);
        speed.Speed.Set(CombatSpeed::FOUR_TIMES);
        EXPECT_NEAR(framesFor(1.8f), 100, 2);
        speed.Speed.Set(CombatSpeed::NONE);
        EXPECT_NEAR(framesFor(1), 100, 2);
    }
    speed.Speed.Set(CombatSpeed::DOUBLE); // nobody listens any more
    EXPECT_EQ(clocks.GetCombatClock().localTimeScale, 1);
    EXPECT_THROW(clocks.GetClock(""), ArgumentException);
    EXPECT_THROW(clocks.GetClock("Lunch"), KeyNotFoundException);
}

// ---- a battle in which nothing moves by itself

struct StillBattle : WorldTest {
    struct Figure : ICharacterPresentation {
        explicit Figure(float x) : x(x) {}
        vec3 GetPosition() const override { return {x, 0, 0}; }
        vec3 GetHeadAnchor() const override { return {x, 2, 0}; }
        void SetUltimateCharge(int) override {}
        float x;
    };

    static CombatantState MakeFighter(CombatantType type, int place) {
        auto combatant = std::make_shared<Model::Combatant>();
        combatant->Id = AsGuid(100 * int(type) + place + 1);
        const Model::Stats stats{.Health = FixedPoint(10)};
        auto ability = std::make_shared<Model::Ability>();
        ability->Id = AsGuid(1000 + place);
        std::vector<Combat::AbilityState> abilities;
        abilities.emplace_back(Guid::New(), ability, 1);
        CombatantState fighter(Combat::StatsState(stats), combatant, std::make_shared<Model::Character>(), {},
                               std::move(abilities), {}, type);
        fighter.Metadata.Add<std::shared_ptr<ICharacterPresentation>>(
            std::make_shared<Figure>(type == CombatantType::Npc ? place + 1.f : -place - 1.f));
        return fighter;
    }
    static TeamState MakeTeam(CombatantType type) {
        std::vector<CombatantState> fighters;
        for (int place = 0; place < 3; ++place) fighters.push_back(MakeFighter(type, place));
        return TeamState(std::move(fighters));
    }
    static std::shared_ptr<CombatState> Make() {
        std::vector<WaveState> waves;
        waves.emplace_back(nullptr, MakeTeam(CombatantType::Npc));
        Combat::DungeonState dungeon(std::make_shared<Model::Dungeon>(), std::move(waves));
        dungeon.NextWave();
        return std::make_shared<CombatState>(std::move(dungeon), MakeTeam(CombatantType::Player),
                                             MT64RandomFactory::Instance.Create(1));
    }

    const std::shared_ptr<CombatState> state = Make();
    CombatantState& Hero(int place) { return state->Players.Combatants[std::size_t(place)]; }
    CombatantState& Enemy(int place) { return state->Dungeon.CurrentWave()->Npcs.Combatants[std::size_t(place)]; }
    Combat::StatusEffectState blow;
    void Kill(CombatantState& fighter) {
        blow.Target = &fighter;
        fighter.CurrentStats.SetStat(blow, Stat::Health, FixedPoint(0));
    }

    StillBattle() { state->CurrentTurnOrder.CurrentTeam = &state->Players; }
};

// ---- targets and markers

struct TargetsTest : StillBattle {
    SignalBus signals;
    std::vector<Guid> chosen;
    void OnChosen(const SelectEnemyTargetSignal& signal) { chosen.push_back(signal.Enemy->Id); }

    AutoCombatModel model;
    CombatTargets targets{model};
    TurnMarkerView& marker = SceneObject::Make("Marker").Add<TurnMarkerView>();
    MarkersPresentation markers{{}, marker};
    MarkersSubDirector director{targets, markers, signals};

    TargetsTest() {
        signals.Declare<SelectEnemyTargetSignal>();
        signals.Subscribe<SelectEnemyTargetSignal>({*this, &TargetsTest::OnChosen});
        targets.Initialize(*state);
    }
    /// The place of the enemy over whom the marker hangs, counted from 1; 0 when it is hidden.
    int Marked() { return marker.object().active() ? int(marker.object().position.x) : 0; }
};

TEST_F(TargetsTest, PlayedByHandSomebodyIsAlwaysChosen) {
    targets.TrySet(Enemy(1)); // between the turns nothing shows
    EXPECT_EQ(Marked(), 0);
    director.TurnStarted(CombatantType::Player);
    EXPECT_EQ(Marked(), 2);
    EXPECT_EQ(targets.Player(), &Hero(0));
    targets.TrySet(Hero(1));
    targets.TrySet(Enemy(2));
    targets.TrySet(Enemy(2));
    EXPECT_EQ(Marked(), 3);
    EXPECT_THAT(chosen, ElementsAre(Enemy(2).Combatant->Id, Enemy(2).Combatant->Id));

    Kill(Enemy(2));
    Kill(Hero(0));
    targets.TrySet(Enemy(2));
    targets.Validate();
    EXPECT_EQ(targets.Npc(), &Enemy(0));
    EXPECT_EQ(targets.Player(), &Hero(1));
    director.EndTurn();
    EXPECT_EQ(Marked(), 0);
}

TEST_F(TargetsTest, PlayedAutomaticallyTheyAreWishes) {
    model.InputMode.Set(PlayerInputMode::Auto);
    targets.TrySet(Enemy(0));
    EXPECT_EQ(Marked(), 1);
    EXPECT_THAT(chosen, IsEmpty()); // no turn has begun
    targets.TrySet(Enemy(0));
    EXPECT_EQ(Marked(), 0);
    targets.TrySet(Enemy(1));
    Kill(Enemy(1));
    targets.Validate();
    EXPECT_EQ(targets.Npc(), nullptr);
}

TEST_F(TargetsTest, NothingTouchesTheBattleWhileItChanges) {
    director.TurnStarted(CombatantType::Player);
    targets.SetFrozen(true);
    targets.TrySet(Enemy(2));
    model.InputMode.Set(PlayerInputMode::Auto);
    EXPECT_EQ(targets.Strategy(), PlayerInputMode::Manual);
    EXPECT_EQ(Marked(), 1);
    targets.SetFrozen(false);
    EXPECT_EQ(targets.Strategy(), PlayerInputMode::Auto);
    EXPECT_EQ(targets.Npc(), &Enemy(0));
}

// ---- what the player says

TEST_F(TargetsTest, CardsGoToThoseWhoAreChosenWhenTheyArePlayed) {
    signals.Declare<AbilityCardUseMessage>();
    signals.Declare<AbilityCardMoveMessage>();
    HybridInputController input(*state, std::make_unique<PlayerHybridInputHandler>(targets, signals));
    const CancelSource cancel;
    const auto answer = [&](auto signal) {
        const auto asked = input.WaitForInputAsync(cancel.token());
        EXPECT_FALSE(asked.done());
        signals.Fire(signal);
        targets.TrySet(Enemy(1)); // a tap in the same frame
        for (int i = 0; i < 3; ++i) world.Frame(0.1);
        return asked.Result();
    };
    const auto card = AsGuid(7);
    EXPECT_EQ(answer(AbilityCardUseMessage{card}),
              (Combat::Hybrid::CombatAction{
                  .CardId = card, .SelectedCombatantIds = std::vector{Hero(0).Combatant->Id, Enemy(1).Combatant->Id}}));
    model.InputMode.Set(PlayerInputMode::Auto); // then a second tap takes the choice back
    EXPECT_EQ(answer(AbilityCardUseMessage{card}).SelectedCombatantIds->at(1), Enemy(0).Combatant->Id);
    EXPECT_EQ(
        answer(AbilityCardMoveMessage{card, 2}),
        (Combat::Hybrid::CombatAction{.CardId = card, .Position = 2, .SelectedCombatantIds = std::vector<Guid>()}));

    const auto asked = input.WaitForInputAsync(cancel.token());
    cancel.Cancel();
    for (int i = 0; i < 3; ++i) world.Frame(0.1);
    ASSERT_TRUE(asked.done());
    EXPECT_THROW(asked.Result(), Cancelled);
}

// ---- cards

TEST_F(StillBattle, TheHandShowsWhatHappensToThePlayersCards) {
    using namespace Combat::Hybrid;
    CardEvents battle;
    CombatService service;
    CardSubDirector cards(battle, *state, service);
    const auto& model = service.CombatModel;
    const auto hand = [&] {
        std::vector<Guid> ids;
        for (const auto& card : model.Deck) ids.push_back(card.Id);
        return ids;
    };
    const auto card = [](int id) { return Card{AsGuid(id), {}, nullptr}; };

    for (int id : {1, 2, 3, 4}) battle.CardGained({card(id)});
    battle.CardMerged({card(5), {card(1), card(2)}});
    battle.CardLost({card(3), CardLostReason::CardPlayed});
    state->CurrentTurnOrder.CurrentTeam = &state->Dungeon.CurrentWave()->Npcs;
    battle.CardGained({card(6)}); // the enemies'
    EXPECT_THAT(hand(), IsEmpty());
    cards.ResolveCardEvents();
    cards.ResolveCardEvents();
    EXPECT_THAT(hand(), ElementsAre(AsGuid(4), AsGuid(5)));
}

TEST_F(StillBattle, WhoIsStunnedCannotPlay) {
    Combat::Hybrid::CardEvents battle;
    CombatService service;
    const CardSubDirector cards(battle, *state, service);
    std::map<Guid, bool> locked;
    const auto enabled = service.CombatModel.OnAbilityEnabled.Subscribe([&](auto& id) { locked[id] = false; });
    const auto disabled = service.CombatModel.OnAbilityDisabled.Subscribe([&](auto& id) { locked[id] = true; });

    const auto effect = [&](const char* assetsId, CombatantState& target, int currentDuration = 0) {
        Combat::StatusEffectState effect;
        effect.AssetsId = assetsId;
        effect.Target = &target;
        effect.Duration = 1;
        effect.CurrentDuration = currentDuration;
        return CachedStatusEffect(effect);
    };
    ApplyCardLocks(std::vector{effect("Stun", Hero(0)), effect("Sleep", Hero(1)), effect("Sleep", Hero(1), 2),
                               effect("stun", Hero(2)), effect("Stun", Enemy(2))},
                   cards);
    EXPECT_THAT(locked, ElementsAre(Pair(AsGuid(1000), true), Pair(AsGuid(1001), false)));
}

} // namespace Korvane::Client
