#pragma once
#include "combat_engine/hybrid/Card.h"
#include "combat_engine/state/CombatantState.h"
#include <span>

/// Applies status effects and ultimate charge to the cards and meters on screen.
namespace Korvane::Client {
using namespace Common;
class CardSubDirector;

/// A snapshot of a status effect.
struct CachedStatusEffect {
    explicit CachedStatusEffect(const Combat::StatusEffectState& effect);
    int CurrentDuration, Duration;
    Combat::CombatantState* Target;
    std::string AssetsId;
    std::string_view Controller;
    bool IsRemoved;

    bool HasEnded() const { return CurrentDuration > Duration || IsRemoved; }
};

/// Locks the cards of stunned, silenced or sleeping heroes, and unlocks them when the effect ends. If a hero has
/// several such effects, the last one decides.
void ApplyCardLocks(std::span<const CachedStatusEffect> statusEffects, const CardSubDirector& cards);

/// Ignores meters whose combatant is not in the list.
void SetAllUltimateCharge(std::span<const Combat::Hybrid::UltimateMeterEventArgs> meters,
                          const Combat::CombatantList& combatants);

} // namespace Korvane::Client
