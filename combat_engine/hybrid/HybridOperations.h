#pragma once

namespace Korvane::Combat {

class CombatantState;

/// Operations available to abilities only in Hybrid mode.
struct IHybridOperations {
    virtual ~IHybridOperations() = default;
    /// Replaces the hand of the team whose turn it is. The weights decide on the levels of the new cards.
    virtual void Reshuffle(int level1Weight, int level2Weight, int level3Weight) = 0;
    /// Fills the fighter's ultimate meter, up to its capacity.
    virtual void IncreaseUltimateCharge(CombatantState& combatant, int amount) = 0;
};

} // namespace Korvane::Combat
