#pragma once
#include "combat_engine/state/CombatantState.h"

namespace Korvane::Client {

/// A snapshot of a status effect.
struct CachedStatusEffect {
    explicit CachedStatusEffect(const Combat::StatusEffectState& effect);
    int TurnsLeft;
    Combat::CombatantState* Target;
    std::string AssetsId;
    std::string_view Controller;
    bool IsRemoved, IsBuff;
    int HealthPerTurn; // that it usually takes or gives

    int RemainingDuration() const { return TurnsLeft - 1; } // for the icon, which adds 1
    bool HasEnded() const { return TurnsLeft <= 0 || IsRemoved; }
};

using CachedStatusEffects = std::vector<CachedStatusEffect>;

/// The effects that these combatants have now.
CachedStatusEffects CacheStatusEffects(const Combat::CombatantList& combatants);

/// The status effects of a group of combatants at one moment. It is complete: what it doesn't list has ended.
struct StatusEffectsSnapshot {
    StatusEffectsSnapshot() = default;
    explicit StatusEffectsSnapshot(const Combat::CombatantList& combatants);

    Combat::CombatantList Combatants, Fallen;
    CachedStatusEffects Effects;

    bool Has(const Combat::CombatantState& combatant, std::string_view assetsId) const;
};

} // namespace Korvane::Client
