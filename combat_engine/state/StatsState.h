#pragma once
#include "combat_engine/state/EventArgs.h"
#include <functional>

namespace Korvane::Combat {

enum class Exhaustion { None, ImmuneToExhaustion, Sleeping, Stunned };
DESCRIBE_ENUM(Exhaustion, None, ImmuneToExhaustion, Sleeping, Stunned)
enum class TargetConstraint { None = 0, MustBeTargeted = 1, MustNotBeTargeted = -1 };
DESCRIBE_ENUM(TargetConstraint, None, MustBeTargeted, MustNotBeTargeted)

/// A fighter's stats. Whoever changes one names the effect on whose behalf; each change is reported once the new value
/// stands, also one that the bounds left without effect.
class StatsState : public StateBase {
public:
    using ModifiedAction = std::function<void(const StatsModifiedEventArgs&)>;
    explicit StatsState(const Stats& initialStats, ModifiedAction modified = {});

    const Stats InitialStats;

    FixedPoint Get(Stat stat) const { return _values.Get(stat); }
    /// What changes have added up to since `ResetDeltas`.
    FixedPoint GetDelta(Stat stat) const { return _values.GetDelta(stat); }
    bool IsDirty() const { return _values.IsDirty(); }
    bool IsDirty(Stat stat) const { return _values.IsDirty(stat); }
    /// The current value as a share of the initial one. Only base stats have one.
    FixedPoint GetAsPercentage(Stat stat) const;
    Exhaustion GetExhaustion() const { return Exhaustion(int(Get(Stat::Exhaustion))); }
    TargetConstraint GetTargetConstraint() const { return TargetConstraint(int(Get(Stat::TargetConstraint))); }

    /// Adds an amount, keeps the result between the bounds (those of the stat where none are given) and returns it.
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
