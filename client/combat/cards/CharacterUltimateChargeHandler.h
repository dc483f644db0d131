#pragma once
#include "combat_engine/state/CombatState.h"

namespace Korvane::Client {
class AbilityResult;

/// Shows changes of the ultimate meters on these combatants' bars.
class CharacterUltimateChargeHandler {
public:
    explicit CharacterUltimateChargeHandler(Combat::CombatantList combatants) : _combatants(std::move(combatants)) {}

    /// Only a `HybridAbilityResult` has such changes. Those of other combatants are ignored.
    void SetAllUltimateCharge(const AbilityResult& abilityResult) const;

private:
    const Combat::CombatantList _combatants;
};

} // namespace Korvane::Client
