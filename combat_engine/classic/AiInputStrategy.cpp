#include "combat_engine/classic/AiInputStrategy.h"

namespace Korvane::Combat::Classic {

CombatAction AiInputStrategy::Execute(const CombatState& state) {
    const auto& combatant = *state.CurrentTurnOrder.CurrentCombatant;
    std::vector<const Ability*> options;
    for (const auto& ability : combatant.ActiveAbilities | std::views::reverse)
        if (ability.IsReady()) options.push_back(ability.Ability.get());
    const auto [option, targets] = Choose(state, combatant, options);
    return {.AbilityId = options[option]->Id, .SelectedCombatantIds = targets.GetIds()};
}

} // namespace Korvane::Combat::Classic
