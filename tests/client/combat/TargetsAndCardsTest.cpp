#include "client/combat/CombatService.h"
#include "client/combat/cards/CardLockEffectHandler.h"
#include "client/combat/cards/CardSubDirector.h"
#include "client/combat/characters/CharacterPresentation.h"
#include "client/combat/hud/bars/CharacterBar.h"
#include "client/combat/input/AbilityCardMessages.h"
#include "client/combat/input/HybridInput.h"
#include "client/combat/results/CachedStatusEffect.h"
#include "client/combat/targets/MarkersSubDirector.h"
#include "client/foundation/objects/GameObjectPoolService.h"
#include "combat_engine/hybrid/HandController.h"
#include "common/events/SignalBus.h"
#include "common/tasks/Waits.h"
#include "engine/assets/Content.h"
#include "model/map/Dungeon.h"
#include "tests/client/Game.h"

namespace Korvane::Client {
using namespace testing;
using Combat::CombatantState, Combat::CombatState, Combat::TeamState, Combat::WaveState;

/// A combat state that no engine drives: the test changes it by hand.
struct CombatStateTest : GameplayTest {

    static CombatantState MakeCombatant(CombatantType type, int place) {
        auto combatant = std::make_shared<Model::Combatant>();
        combatant->Id = AsGuid(100 * int(type) + place + 1);
        const Model::Stats stats{.Health = FixedPoint(10)};
        auto ability = std::make_shared<Model::Ability>();
        ability->Id = AsGuid(1000 + place);
        std::vector<Combat::AbilityState> abilities;
        abilities.emplace_back(ability, 1);
        CombatantState combatantState(Combat::StatsState(stats), combatant, std::make_shared<Model::Character>(), {},
                                      std::move(abilities), {}, type);
        return combatantState;
    }
    static TeamState MakeTeam(CombatantType type) {
        std::vector<CombatantState> combatants;
        for (int place = 0; place < 3; ++place) combatants.push_back(MakeCombatant(type, place));
        return TeamState(std::move(combatants));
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
    Combat::StatusEffectState damageSource;
    void Kill(CombatantState& combatantState) {
        damageSource.Target = &combatantState;
        combatantState.CurrentStats.SetStat(damageSource, Stat::Health, FixedPoint(0));
    }

    CombatStateTest() { state->CurrentTurnOrder.CurrentTeam = &state->Players; }
};

// ---- targets and markers

struct TargetsTest : CombatStateTest {
    SignalBus signals;
    std::vector<Guid> chosen;
    void OnTargetSelected(const SelectEnemyTargetSignal& signal) { chosen.push_back(signal.Combatant->Id); }

    AutoCombatModel model;
    CombatTargets targets{model};
    TurnMarkerView& marker = SceneObject::Make("Marker").Add<TurnMarkerView>();
    MarkersPresentation markers{{}, marker};
    MarkersSubDirector director{targets, markers, signals};

    TargetsTest() {
        signals.Declare<SelectEnemyTargetSignal>();
        signals.Subscribe<SelectEnemyTargetSignal>({*this, &TargetsTest::OnTargetSelected});
        targets.Initialize(*state);
        marker.object().MakePersistent();
        Begin();
        GetService<IGameObjectPoolService>().AddPool(
            *Content::Get().Template("parts/combat/CharacterBar").Get<CharacterBar>(), "CharacterBar");
        for (int place = 0; place < 3; ++place) {
            auto& presentation = *Enemy(place).Metadata.Add(std::make_shared<CharacterPresentation>());
            presentation.Load("DustBunny");
            presentation.Transform().position.x = place + 1.5f;
        }
    }
    /// The 1-based index of the marked enemy; 0 if the marker is hidden.
    int Marked() { return marker.object().active() ? int(marker.object().position.x) : 0; }
};

TEST_F(TargetsTest, ManualModeAlwaysHasATarget) {
    targets.TrySet(Enemy(1)); // no marker between turns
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

TEST_F(TargetsTest, AutoModeTargetIsOptional) {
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

TEST_F(TargetsTest, FrozenTargetsDoNotChange) {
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

// ---- player input

TEST_F(TargetsTest, PlayedCardUsesTheCurrentTargets) {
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
    EXPECT_EQ(
        answer(AbilityCardUseMessage{card}),
        (Combat::Hybrid::CombatAction{
            .CardId = card, .SelectedCombatantIds = Combat::TargetIds{Hero(0).Combatant->Id, Enemy(1).Combatant->Id}}));
    model.InputMode.Set(PlayerInputMode::Auto); // in auto mode a second tap deselects
    EXPECT_EQ(answer(AbilityCardUseMessage{card}).SelectedCombatantIds.value()[1], Enemy(0).Combatant->Id);
    EXPECT_EQ(
        answer(AbilityCardMoveMessage{card, 2}),
        (Combat::Hybrid::CombatAction{.CardId = card, .Position = 2, .SelectedCombatantIds = Combat::TargetIds()}));

    const auto asked = input.WaitForInputAsync(cancel.token());
    cancel.Cancel();
    for (int i = 0; i < 3; ++i) world.Frame(0.1);
    ASSERT_TRUE(asked.done());
    EXPECT_THROW(asked.Result(), Cancelled);
}

// ---- cards

TEST_F(CombatStateTest, HandFollowsThePlayersCardEvents) {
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

TEST_F(CombatStateTest, CardsAreLockedWhileAnyLockingEffectStands) {
    Combat::Hybrid::CardEvents battle;
    CombatService service;
    CardSubDirector cards(battle, *state, service);
    std::map<Guid, bool> locked;
    const auto enabled = service.CombatModel.OnAbilityEnabled.Subscribe([&](auto& id) { locked[id] = false; });
    const auto disabled = service.CombatModel.OnAbilityDisabled.Subscribe([&](auto& id) { locked[id] = true; });
    const auto give = [](CombatantState& target, const char* assetsId) -> auto& {
        auto& effect = *target.StatusEffects.emplace_back(std::make_unique<Combat::StatusEffectState>());
        effect.AssetsId = assetsId;
        effect.Target = &target;
        effect.Duration = 1;
        return effect;
    };
    const auto apply = [&] {
        CardLockEffectHandler(cards).ApplyCardLocks(StatusEffectsSnapshot({&Hero(0), &Hero(1), &Hero(2), &Enemy(2)}));
    };

    auto& sleep = give(Hero(0), "Sleep");
    give(Hero(0), "Silence").IsRemoved = true;
    auto& stun = give(Hero(1), "Stun");
    give(Hero(2), "stun");
    give(Enemy(2), "Stun");
    apply();
    EXPECT_THAT(locked, ElementsAre(Pair(AsGuid(1000), true), Pair(AsGuid(1001), true)));

    sleep.AssetsId = "Awake"; // renewed under another id
    stun.CurrentDuration = 2;
    apply();
    EXPECT_THAT(locked, ElementsAre(Pair(AsGuid(1000), false), Pair(AsGuid(1001), false)));
}

} // namespace Korvane::Client
