#pragma once
#include "combat_engine/state/EventArgs.h"
#include "common/events/Event.h"

namespace Korvane::Combat {

/// Runs one battle and reports what happens in it, on the thread that drives it.
class CombatManagerBase {
public:
    virtual ~CombatManagerBase() = default;

    Event<const CombatEventArgs&> WaveStarted, TurnStarted, TurnCompleted, WaveCompleted, CombatCompleted,
        PlayerTeamDead, StateInitialized, AbilityExecuting, AbilityExecuted;
    Event<const StatusEffectEventArgs&> StatusEffectModified;
    Event<const StatsModifiedEventArgs&> StatsModified;
};

} // namespace Korvane::Combat
