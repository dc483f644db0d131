#pragma once
#include "client/combat/results/AbilityResultFactory.h"
#include "client/tutorial/directors/FtueLookups.h"

namespace Korvane::Client {

/// The cause of one scripted change of a stat.
struct FtueEffect : Combat::StatusEffectState {
    /// Throws a NotImplementedException for an unknown stat.
    FtueEffect(const FtueAbilityEffect& effect, Combat::CombatantState& target, Combat::CombatantState* origin);
};

/// A scripted effect that lasts some turns.
struct FtueBuffEffectState : Combat::StatusEffectState {
    FtueBuffEffectState(const FtueBuffEffect& effect, Combat::CombatantState& target, Combat::CombatantState* origin);
};

/// Turns the authored effects of one ability into the result that the combat engine would have reported. It changes no
/// combatant. Both throw if an effect's target is not among `allCombatants`.
class FtueAbilityResultFactory : private AbilityResultFactory {
public:
    static std::shared_ptr<AbilityResult> Create(const FtueAbilityExecutionDirectorBlueprint& blueprint,
                                                 const FtueAbilityCombatants& combatants,
                                                 const Combat::CombatantList& allCombatants);
    static std::shared_ptr<HybridAbilityResult>
    CreateHybrid(const FtueHybridAbilityExecutionDirectorBlueprint& blueprint, const FtueAbilityCombatants& combatants,
                 const Combat::CombatantList& allCombatants);

private:
    void Add(const FtueAbilityEffect& effect, Combat::CombatantState& target, Combat::CombatantState& origin);
};

} // namespace Korvane::Client
