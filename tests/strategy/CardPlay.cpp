#include "tests/strategy/CardPlay.h"
#include "combat_engine/hybrid/HandController.h"
#include "model/heroes/ElementalAffinities.h"

namespace Korvane::Combat::Hybrid {

static constexpr double MergeWorth = 1.1, UltimateWorth = 10;

double GetColorFactor(CharacterColor attacker, CharacterColor target) {
    const auto affinity = ElementalAffinities::Get(attacker);
    return affinity.StrongTo == target ? 2 : affinity.WeakTo == target ? 0.5 : 1;
}

CombatantList GetTargetableEnemies(CombatState& state) {
    CombatantList enemies;
    for (auto& enemy : state.Dungeon.CurrentWave()->Npcs.Combatants) enemies.push_back(&enemy);
    return GetTargetable(enemies);
}

static bool CanMerge(const Card& a, const Card& b) {
    return a.Ability == b.Ability && a.Level == b.Level && a.Level < 3 && a.Ability->Type != AbilityType::Special;
}

/// The enemy that the hero's colour hurts most, and of those the one with the least health.
static const CombatantState* ChooseTarget(const CombatantList& enemies, const CombatantState& hero) {
    return std::ranges::min(enemies, {}, [&](const CombatantState* enemy) {
        return std::pair(-GetColorFactor(hero.Combatant->Color, enemy->Combatant->Color), enemy->Health());
    });
}

static Move RateCard(CombatState& state, const CombatantList& enemies, std::size_t index) {
    const auto& cards = state.Players.Hand;
    const auto& card = cards[index];
    const auto& hero = *card.Owner;
    const bool isAnyoneHurt = std::ranges::any_of(state.Players.Combatants, [](const CombatantState& each) {
        return each.IsAlive() && each.HealthAsPercentage() < FixedPoint(3) / 5;
    });

    Move move{.card = index};
    if (card.Ability->SubType == AbilitySubType::Heal)
        move.worth = isAnyoneHurt ? 1.5 : 0.1;
    else if (card.Ability->SubType == AbilitySubType::Defensive)
        move.worth = 0.9;
    else {
        move.target = ChooseTarget(enemies, hero);
        move.worth = GetColorFactor(hero.Combatant->Color, move.target->Combatant->Color);
    }
    move.worth *= card.Ability->Type == AbilityType::Special ? UltimateWorth : card.Level;
    if (index > 0 && index + 1 < cards.size() && CanMerge(cards[index - 1], cards[index + 1])) move.worth += MergeWorth;
    return move;
}

Move ChooseMove(CombatState& state, const std::function<bool(std::size_t card)>& isLocked) {
    const auto& cards = state.Players.Hand;
    const auto enemies = GetTargetableEnemies(state);
    Move best;
    const auto consider = [&](const Move& move) { best = move.worth > best.worth ? move : best; };
    for (std::size_t card = 0; card < cards.size(); ++card) {
        if (!CanPlay(cards[card]) || (isLocked && isLocked(card))) continue;
        consider(RateCard(state, enemies, card));
        for (std::size_t twin = card + 2; twin < cards.size(); ++twin)
            if (CanMerge(cards[card], cards[twin])) consider({.worth = MergeWorth, .card = card, .place = twin - 1});
    }
    return best;
}

} // namespace Korvane::Combat::Hybrid
