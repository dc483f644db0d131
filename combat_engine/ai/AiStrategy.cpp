#include "combat_engine/ai/AiStrategy.h"
#include "common/errors/Errors.h"
#include "model/heroes/ElementalAffinities.h"

namespace Korvane::Combat {

/// The first of those with the smallest key.
template <class Key> static const CombatantState* GetFirst(const CombatantList& combatants, Key getKey) {
    if (combatants.empty()) throw InvalidOperationException("Nobody is left to choose from.");
    const CombatantState* first = combatants[0];
    auto smallest = getKey(*first);
    for (const auto* combatant : combatants | std::views::drop(1))
        if (const auto key = getKey(*combatant); key < smallest) {
            first = combatant;
            smallest = key;
        }
    return first;
}

static const CombatantState* GetStrongest(const CombatantList& combatants, const Ability& ability) {
    return GetFirst(combatants,
                    [&](const auto& combatant) { return -combatant.CurrentStats.Get(ability.MainAffectedStat); });
}

static const CombatantState* GetWeakest(const CombatantList& combatants, const Ability& ability) {
    const auto color = ability.MainAffectedColor;
    const auto beaten = HasColor(color) ? ElementalAffinities::Get(color).StrongTo : CharacterColor::None;
    return GetFirst(combatants, [&](const auto& combatant) {
        const bool isBeaten = HasColor(color) && combatant.IsColor(beaten);
        return std::tuple(combatant.HealthAsPercentage(), combatant.Health(), !isBeaten);
    });
}

Targets SelectTargets(const CombatState& state, const Ability& ability, const CombatantState& owner) {
    const auto& order = state.CurrentTurnOrder;
    const auto& viewer = order.CurrentCombatant ? *order.CurrentCombatant : owner;
    const auto allies = GetTargetable(order.GetAlliesOf(viewer)), enemies = GetTargetable(order.GetEnemiesOf(viewer));
    const bool heals = IsBuff(ability) && IsHealthAbility(ability);
    return {heals ? GetWeakest(allies, ability) : GetStrongest(allies, ability), GetWeakest(enemies, ability)};
}

std::optional<Targets> AiStrategy::TryOption(const CombatState& state, const Option& option) const {
    const auto unwanted = IsBuff(*option.Use) ? AiBehaviour::Aggressive : AiBehaviour::Defensive;
    if (Behaviour == unwanted) return {};
    const auto targets = SelectTargets(state, *option.Use, *option.Owner);
    if (IsBuff(*option.Use) && IsHealthAbility(*option.Use)) {
        const auto hurtEnough = Behaviour == AiBehaviour::Defensive ? FixedPoint(3) / 5 : FixedPoint::Half;
        if (targets.AlliedTarget->HealthAsPercentage() > hurtEnough) return {};
    }
    return targets;
}

AiStrategy::Choice AiStrategy::Choose(const CombatState& state, const std::vector<Option>& options) const {
    if (options.empty()) throw InvalidOperationException("There is nothing that the computer could do.");
    for (std::size_t i = 0; i < options.size(); ++i)
        if (const auto targets = TryOption(state, options[i])) return {i, *targets};
    const auto debuff = std::ranges::find_if(options, [](const auto& option) { return !IsBuff(*option.Use); });
    const auto& fallback = debuff == options.end() ? options[0] : *debuff;
    return {std::size_t(&fallback - options.data()), SelectTargets(state, *fallback.Use, *fallback.Owner)};
}

} // namespace Korvane::Combat
