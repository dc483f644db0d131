#include "combat_engine/classic/AiInputStrategy.h"
#include "combat_engine/abilities/nodes/NodeKind.h"

namespace Korvane::Combat::Classic {

bool NeedsCards(const Ability& ability) {
    return std::ranges::any_of(ability.Nodes, [](const AbilityNode& node) {
        const auto* kind = FindNodeKind(node.Controller);
        return kind && kind->IsHybrid;
    });
}

bool IsOffered(const AbilityState& ability) { return ability.IsReady() && !NeedsCards(*ability.Ability); }

CombatAction AiInputStrategy::Execute(const CombatState& state) {
    const auto& combatant = *state.CurrentTurnOrder.CurrentCombatant;
    Options options;
    for (const auto& ability : combatant.ActiveAbilities | std::views::reverse)
        if (IsOffered(ability)) options.push_back(ability.Ability.get());
    const auto [option, targets] = Choose(state, combatant, options);
    return {.AbilityId = options[option]->Id, .SelectedCombatantIds = targets.GetIds()};
}

} // namespace Korvane::Combat::Classic
