#include "combat_engine/classic/AiInputStrategy.h"
#include "combat_engine/classic/ClassicMode.h"

namespace Korvane::Combat::Classic {

CombatAction AiInputStrategy::Execute(const CombatState& state) {
    const auto& combatant = *state.CurrentTurnOrder.CurrentCombatant;
    Options options;
    for (const auto& ability : combatant.ActiveAbilities | std::views::reverse)
        if (IsOffered(ability)) options.push_back(ability.Ability.get());
    const auto [option, targets] = Choose(state, combatant, options);
    return {.AbilityId = options[option]->Id, .SelectedCombatantIds = targets.GetIds()};
}

} // namespace Korvane::Combat::Classic
