#pragma once
#include "combat_engine/state/CombatantState.h"

namespace Korvane::Client {

/// A snapshot of a status effect.
struct CachedStatusEffect {
    explicit CachedStatusEffect(const Combat::StatusEffectState& effect);
    int CurrentDuration, Duration;
    Combat::CombatantState* Target;
    std::string AssetsId;
    std::string_view Controller;
    bool IsRemoved;

    int RemainingDuration() const { return Duration - CurrentDuration; }
    bool HasEnded() const { return RemainingDuration() < 0 || IsRemoved; }
};

using CachedStatusEffects = std::vector<CachedStatusEffect>;

/// The effects that these combatants have now.
CachedStatusEffects CacheStatusEffects(const Combat::CombatantList& combatants);

/// The status effects of a group of combatants at one moment. It is complete: what it doesn't list has ended.
struct StatusEffectsSnapshot {
    StatusEffectsSnapshot() = default;
    explicit StatusEffectsSnapshot(const Combat::CombatantList& combatants)
        : Combatants(combatants), Effects(CacheStatusEffects(combatants)) {}

    Combat::CombatantList Combatants;
    CachedStatusEffects Effects;

    bool Has(const Combat::CombatantState& combatant, std::string_view assetsId) const;
};

} // namespace Korvane::Client
