#include "tests/strategy/CardPlay.h"
#include "combat_engine/hybrid/AiInputStrategy.h"
#include "combat_engine/hybrid/HandController.h"
#include "model/heroes/ElementalAffinities.h"

namespace Korvane::Combat::Hybrid {

double GetColorFactor(CharacterColor attacker, CharacterColor target) {
    const auto affinity = ElementalAffinities::Get(attacker);
    return affinity.StrongTo == target ? 2 : affinity.WeakTo == target ? 0.5 : 1;
}

CombatantList GetTargetableEnemies(CombatState& state) {
    CombatantList enemies;
    for (auto& enemy : state.Dungeon.CurrentWave()->Npcs.Combatants) enemies.push_back(&enemy);
    return GetTargetable(enemies);
}

// ---- looking ahead

// More of either plays better, and takes longer.
static constexpr int TurnsAhead = 4, Rollouts = 2;

static bool NeedsTarget(const Ability& ability) {
    return std::ranges::any_of(ability.Nodes, [](const AbilityNode& node) {
        return node.Controller == "TriggerAbility" || // the others aim at the same enemy
               (node.AssignedValue && node.AssignedValue->Value == "SelectedEnemy");
    });
}

using CardFilter = std::function<bool(const Card&)>;

static std::vector<CombatAction> GetPossibleActions(CombatState& state, const CardFilter& isWanted) {
    std::vector<CombatAction> actions;
    const auto& cards = state.Players.Hand;
    const auto enemies = GetTargetableEnemies(state);
    for (std::size_t i = 0; i < cards.size(); ++i) {
        const auto& card = cards[i];
        if (!isWanted(card)) continue;
        const auto isSame = [&](const Card& other) {
            return other.Ability == card.Ability && other.Level == card.Level && other.Owner == card.Owner;
        };
        const auto twin = std::find_if(cards.begin() + std::ptrdiff_t(i) + 1, cards.end(), isSame);
        if (twin != cards.end()) {
            // Beside its twin it merges; and of two equal cards, the last one is enough to try.
            if (card.Level < 3 && card.Ability->Type != AbilityType::Special)
                actions.push_back({.CardId = card.Id, .Position = int(twin - cards.begin()) - 1});
            continue;
        }
        if (!CanPlay(card)) continue;
        for (const auto* enemy : enemies) {
            actions.push_back({.CardId = card.Id, .SelectedCombatantIds = TargetIds{enemy->Combatant->Id}});
            if (!NeedsTarget(*card.Ability)) break;
        }
    }
    return actions;
}

/// The share that is left of a side's health. Who still stands counts half of it, for only they can fight.
static double GetStrength(const std::vector<const TeamState*>& teams) {
    double left = 0, all = 0;
    for (const auto* team : teams)
        for (const auto& fighter : team->Combatants) {
            const auto health = double(fighter.CurrentStats.InitialStats.Health);
            all += health;
            if (fighter.IsAlive()) left += health * (1 + double(fighter.HealthAsPercentage())) / 2;
        }
    return left / all;
}

/// Who is ahead in the whole battle, from -1 to 1.
static double Rate(const CombatState& state) {
    std::vector<const TeamState*> enemies;
    for (const auto& wave : state.Dungeon.AllWaves) enemies.push_back(&wave.Npcs);
    return GetStrength({&state.Players}) - GetStrength(enemies);
}

static double Try(const CombatAction& action, const std::vector<CombatAction>& past, RunningBattle battle, int luck) {
    auto& [manager, state] = battle;
    for (const auto& each : past) manager->Execute(each);
    manager->EnsureTurnInProcess();
    state->Random = MT64RandomFactory::Instance.Create(luck);
    state->CurrentTurnOrder.Random = state->Random.get();

    int turns = 0;
    const auto started = manager->TurnStarted.Subscribe([&](const auto&) { ++turns; });
    manager->Execute(action);
    for (manager->EnsureTurnInProcess(); !state->IsCompleted() && turns < TurnsAhead; manager->EnsureTurnInProcess())
        manager->Execute(AiInputStrategy().Execute(*state));
    return Rate(*state);
}

static CombatAction Choose(CombatState& state, const std::function<RunningBattle()>& restart,
                           const CardFilter& isWanted) {
    const auto actions = GetPossibleActions(state, isWanted);
    const auto past = GetCombatActions(state);
    CombatAction best;
    double bestWorth = std::numeric_limits<double>::lowest();
    for (const auto& action : actions) {
        double worth = 0;
        for (int i = 0; i < Rollouts; ++i) worth += Try(action, past, restart(), int(past.size()) * 10 + i);
        if (worth > bestWorth) best = action, bestWorth = worth;
    }
    return best;
}

CombatAction ChooseByLookahead(CombatState& state, const std::function<RunningBattle()>& restart) {
    return Choose(state, restart, [](const Card&) { return true; });
}

CombatAction ChooseAndSaveUltimate(CombatState& state, const std::function<RunningBattle()>& restart) {
    const auto isUltimate = [](const Card& card) { return card.Ability->Type == AbilityType::Special; };
    const auto ready =
        std::ranges::count_if(state.Players.Hand, [&](const Card& card) { return isUltimate(card) && CanPlay(card); });
    const bool isLastWave = state.Dungeon.CurrentWave() == &state.Dungeon.AllWaves.back();
    return Choose(state, restart, [&](const Card& card) {
        return isLastWave ? ready == 0 || isUltimate(card) : ready > 1 || !isUltimate(card);
    });
}

} // namespace Korvane::Combat::Hybrid
