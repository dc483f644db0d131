#pragma once
#include "client/combat/results/CachedStatusEffect.h"

/// Applies status effects and ultimate charge to the cards and meters on screen.
namespace Korvane::Client {
class AbilityResult;
class CardSubDirector;

/// Locks the cards of the snapshot's heroes while they are stunned, silenced or asleep, and unlocks the others'.
void ApplyCardLocks(const StatusEffectsSnapshot& statusEffects, CardSubDirector& cards);

/// Shows the meter changes of a `HybridAbilityResult`. Ignores those of combatants that are not in the list.
void SetAllUltimateCharge(const AbilityResult& abilityResult, const Combat::CombatantList& combatants);

} // namespace Korvane::Client
