#include "model/heroes/Combatant.h"
#include <algorithm>

namespace Korvane::Model {

int Combatant::GetAbilityLevel(const Guid& abilityId) const {
    const auto* level = AbilityLevels ? AbilityLevels->Get(abilityId) : nullptr;
    return level ? std::max(*level, 1) : 1;
}

} // namespace Korvane::Model
