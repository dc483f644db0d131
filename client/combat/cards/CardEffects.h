#pragma once
#include "combat_engine/hybrid/Card.h"
#include "combat_engine/state/CombatantState.h"
#include <span>

/// What a battle does to fighters shows on their cards and meters, too.
namespace Korvane::Client {
using namespace Common;
class CardSubDirector;

/// A status effect as it was at one moment.
struct CachedStatusEffect {
    explicit CachedStatusEffect(const Combat::StatusEffectState& effect);
    int CurrentDuration, Duration;
    Combat::CombatantState* Target;
    std::string AssetsId;
    std::string_view Controller;
    bool IsRemoved;

    bool HasEnded() const { return CurrentDuration > Duration || IsRemoved; }
};

/// Locks the cards of heroes who are stunned, silenced or asleep, and frees them after that. Of several effects on a
/// hero the last one counts.
void ApplyCardLocks(std::span<const CachedStatusEffect> statusEffects, const CardSubDirector& cards);

/// Those whose fighter is none of the combatants change nothing.
void SetAllUltimateCharge(std::span<const Combat::Hybrid::UltimateMeterEventArgs> meters,
                          const Combat::CombatantList& combatants);

} // namespace Korvane::Client
