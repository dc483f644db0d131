#include "client/combat/results/CombatantsHealthBarRefresher.h"
#include "client/combat/characters/CharacterPresentation.h"

namespace Korvane::Client {

CombatantsHealthBarRefresher::CombatantsHealthBarRefresher(const Combat::CombatantList& combatants) {
    for (const auto* combatant : GetAllAlive(combatants))
        _living.push_back(
            {combatant, double(combatant->Health()), double(combatant->CurrentStats.Get(Model::Stat::Shield))});
}

void CombatantsHealthBarRefresher::Refresh(const StatModifications& pendingHealthChanges) const {
    for (const auto& [combatant, health, shield] : _living) {
        const auto& presentation = GetPresentation(*combatant);
        if (!std::ranges::count(pendingHealthChanges, combatant, &StatModified::Target))
            presentation.SetHealth(health, true);
        presentation.SetShield(shield);
        if (presentation.IsVisible()) presentation.ShowHealthBar();
    }
}

} // namespace Korvane::Client
