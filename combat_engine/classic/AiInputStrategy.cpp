#include "combat_engine/classic/AiInputStrategy.h"

namespace Korvane::Combat::Classic {

CombatAction AiInputStrategy::Execute(const CombatState& state) {
    const auto& combatant = *state.CurrentTurnOrder.CurrentCombatant;
    std::vector<Option> options;
    for (const auto& ability : combatant.ActiveAbilities | std::views::reverse)
        if (ability.IsReady()) options.emplace_back(ability.Ability.get(), &combatant);
    const auto [option, targets] = Choose(state, options);
    return {.AbilityId = options[option].Use->Id, .SelectedCombatantIds = targets.GetIds()};
}

} // namespace Korvane::Combat::Classic
