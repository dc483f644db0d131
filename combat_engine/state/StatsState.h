#pragma once
#include "combat_engine/state/EventArgs.h"
#include <functional>

namespace Korvane::Combat {

enum class Exhaustion { None, ImmuneToExhaustion, Sleeping, Stunned };
DESCRIBE_ENUM(Exhaustion, None, ImmuneToExhaustion, Sleeping, Stunned)
/// Opponents can only target the living fighters with the highest value.
enum class TargetConstraint { None = 0, MustBeTargeted = 1, MustNotBeTargeted = -1 };
DESCRIBE_ENUM(TargetConstraint, None, MustBeTargeted, MustNotBeTargeted)

/// A combatant's stats. Every change names the effect that caused it and raises an event after the value is set, even
/// if clamping left it unchanged.
class StatsState : public StateBase {
public:
    using ModifiedAction = std::function<void(const StatsModifiedEventArgs&)>;
    explicit StatsState(const Stats& initialStats, ModifiedAction modified = {});

    const Stats InitialStats;

    FixedPoint Get(Stat stat) const { return _values.Get(stat); }
    /// The total change since `ResetDeltas`.
    FixedPoint GetDelta(Stat stat) const { return _values.GetDelta(stat); }
    bool IsDirty() const { return _values.IsDirty(); }
    bool IsDirty(Stat stat) const { return _values.IsDirty(stat); }
    /// The current value as a fraction of the initial one. Base stats only.
    FixedPoint GetAsPercentage(Stat stat) const;
    Exhaustion GetExhaustion() const { return Exhaustion(int(Get(Stat::Exhaustion))); }
    TargetConstraint GetTargetConstraint() const { return TargetConstraint(int(Get(Stat::TargetConstraint))); }

    /// Adds an amount, clamps the result (to the stat's own bounds by default) and returns it.
    FixedPoint ModifyStat(const StatusEffectState& origin, Stat stat, FixedPoint amount);
    FixedPoint ModifyStat(const StatusEffectState& origin, Stat stat, FixedPoint amount, FixedPoint max);
    FixedPoint ModifyStat(const StatusEffectState& origin, Stat stat, FixedPoint amount, FixedPoint min,
                          FixedPoint max);
    void SetStat(const StatusEffectState& origin, Stat stat, FixedPoint value);
    void SetStat(const StatusEffectState& origin, Stat stat, DescribedEnum auto value) {
        SetStat(origin, stat, FixedPoint(int(value)));
    }
    void ResetDeltas() { _values.ResetDeltas(); }
    void SetStatsModifiedAction(ModifiedAction modified) { _modified = std::move(modified); }

private:
    StatsDictionary _values;
    ModifiedAction _modified;
};

} // namespace Korvane::Combat
