#include "client/combat/cards/CharacterUltimateChargeHandler.h"
#include "client/combat/characters/CharacterPresentation.h"
#include "client/combat/results/AbilityResult.h"

namespace Korvane::Client {

void CharacterUltimateChargeHandler::SetAllUltimateCharge(const AbilityResult& abilityResult) const {
    const auto* result = dynamic_cast<const HybridAbilityResult*>(&abilityResult);
    if (!result) return;
    for (const auto& meter : result->UltimateMeterEventArgses)
        for (const auto* combatant : _combatants)
            if (combatant->Combatant->Id == meter.CombatantId)
                GetPresentation(*combatant).SetUltimateCharge(meter.CurrentCharge);
}

} // namespace Korvane::Client
