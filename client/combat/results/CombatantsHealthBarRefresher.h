#pragma once
#include "client/combat/results/AbilityResult.h"

namespace Korvane::Client {

/// Sets the bars of the living to the values that they had when this object was created.
class CombatantsHealthBarRefresher {
public:
    explicit CombatantsHealthBarRefresher(const Combat::CombatantList& combatants);
    /// Leaves the health of those with a pending change, which is set when its number is shown.
    void Refresh(const StatModifications& pendingHealthChanges) const;

private:
    struct BarValues {
        const Combat::CombatantState* combatant;
        double health, shield;
    };
    std::vector<BarValues> _living;
};

} // namespace Korvane::Client
