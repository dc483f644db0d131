#pragma once
#include "client/combat/results/AbilityResult.h"

namespace Korvane::Client {
class ITaskDelayer;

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
