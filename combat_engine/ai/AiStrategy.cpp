#include "combat_engine/ai/AiStrategy.h"
#include "common/errors/Errors.h"
#include "model/heroes/ElementalAffinities.h"

namespace Korvane::Combat {

/// The first combatant with the smallest key.
template <class Key> static const CombatantState* FindMinimum(const CombatantList& combatants, Key getKey) {
    if (combatants.empty()) throw InvalidOperationException("Nobody is left to choose from.");
    const CombatantState* first = combatants[0];
    if (combatants.size() == 1) return first;
    auto smallest = getKey(*first);
    for (const auto* combatant : combatants | std::views::drop(1))
        if (const auto key = getKey(*combatant); key < smallest) {
            first = combatant;
            smallest = key;
        }
    return first;
}

static const CombatantState* GetStrongest(const CombatantList& combatants, const Ability& ability) {
    return FindMinimum(combatants,
                       [&](const auto& combatant) { return -combatant.CurrentStats.Get(ability.MainAffectedStat); });
}

static const CombatantState* GetWeakest(const CombatantList& combatants, const Ability& ability) {
    const auto color = ability.MainAffectedColor;
    const auto weakColor = HasColor(color) ? ElementalAffinities::Get(color).StrongTo : CharacterColor::None;
    return FindMinimum(combatants, [&](const auto& combatant) {
        const bool hasWeakColor = HasColor(color) && combatant.IsColor(weakColor);
        return std::tuple(combatant.HealthAsPercentage(), combatant.Health(), !hasWeakColor);
    });
}

static bool Heals(const Ability& ability) { return IsBuff(ability) && IsHealthAbility(ability); }

/// The allied and the enemy target for an ability.
static Targets SelectTargets(const CombatantList& allies, const CombatantList& enemies, const Ability& ability) {
    return {Heals(ability) ? GetWeakest(allies, ability) : GetStrongest(allies, ability), GetWeakest(enemies, ability)};
}

bool AiStrategy::ShallHeal(const CombatantState& ally) const {
    return ally.HealthAsPercentage() <= (Behaviour == AiBehaviour::Defensive ? FixedPoint(3) / 5 : FixedPoint::Half);
}

AiStrategy::Choice AiStrategy::Choose(const CombatState& state, const CombatantState& actor,
                                      const Options& options) const {
    if (options.empty()) throw InvalidOperationException("There is nothing that the computer could do.");
    const auto allies = GetTargetable(state.CurrentTurnOrder.GetAlliesOf(actor));
    const auto enemies = GetTargetable(state.CurrentTurnOrder.GetEnemiesOf(actor));
    const auto shallHeal = [this](const auto* ally) { return ShallHeal(*ally); };
    for (std::size_t i = 0; i < options.size(); ++i) {
        const auto& ability = *options[i];
        if (Behaviour == (IsBuff(ability) ? AiBehaviour::Aggressive : AiBehaviour::Defensive)) continue;
        if (!Heals(ability) || std::ranges::any_of(allies, shallHeal))
            return {i, SelectTargets(allies, enemies, ability)};
    }
    const auto debuff = std::ranges::find_if_not(options, [](const auto* ability) { return IsBuff(*ability); });
    const auto fallback = debuff == options.end() ? 0 : std::size_t(debuff - options.begin());
    return {fallback, SelectTargets(allies, enemies, *options[fallback])};
}

} // namespace Korvane::Combat
