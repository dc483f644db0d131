#pragma once
#include "client/combat/results/AbilityResult.h"

/// Shows status effects on the combatants' presentations.
namespace Korvane::Client {
class ITaskDelayer;

/// Removes what is shown on the snapshot's combatants although they no longer have it. The engine doesn't report every
/// end: an effect may run out between two results, or be renewed under another asset id.
void RemoveEndedBuffs(const StatusEffectsSnapshot& snapshot);

/// Shows what happened at a turn start.
class StatusEffectResultHandler : public CoroutineOwner {
public:
    explicit StatusEffectResultHandler(ITaskDelayer& taskDelayer) : _taskDelayer(taskDelayer) {}

    /// Names the result's changed effects, updates the icons of `statusEffects`, then shows the result's health changes
    /// one after another.
    Task<> UpdateCombatantsAsync(std::shared_ptr<const AbilityResult> abilityResult, CachedStatusEffects statusEffects);

private:
    ITaskDelayer& _taskDelayer;
};

} // namespace Korvane::Client
