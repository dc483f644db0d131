#pragma once
#include "model/Records.h"
#include <array>

namespace Korvane::Model {

/// A combatant's numeric attributes. The first six are base stats; Exhaustion and TargetConstraint hold a value of
/// their own enumerations, HealFactor multiplies healing.
enum class Stat { Health, Attack, Spirit, Critical, Speed, Shield, Exhaustion, TargetConstraint, HealFactor };
DESCRIBE_ENUM(Stat, Health, Attack, Spirit, Critical, Speed, Shield, Exhaustion, TargetConstraint, HealFactor)

/// The base stats. Their order is not that of `Stat`: use `Get` to find one.
struct Stats {
    FixedPoint Health, Attack, Spirit, Shield, Critical, Speed;
    bool operator==(const Stats&) const = default;
};
BOOST_DESCRIBE_STRUCT(Stats, (), (Health, Attack, Spirit, Shield, Critical, Speed))

/// Throws a NotSupportedException unless it is a base stat.
FixedPoint Get(const Stats& stats, Stat stat);

FixedPoint GetMinValue(Stat stat);
FixedPoint GetMaxValue(Stat stat);

/// A combatant's stats in battle, with each one's change since `ResetDeltas`. An invalid `Stat` value throws.
class StatsDictionary {
public:
    FixedPoint Get(Stat stat) const { return _values.at(std::size_t(stat)); }
    FixedPoint GetDelta(Stat stat) const { return _deltas.at(std::size_t(stat)).value_or(FixedPoint::Zero); }
    /// Leaves the deltas as they are.
    void Set(Stat stat, FixedPoint amount) { _values.at(std::size_t(stat)) = amount; }
    /// Adds an amount, clamps the result and returns it.
    FixedPoint Modify(Stat stat, FixedPoint amount, FixedPoint min, FixedPoint max, FixedPoint& delta);

    /// A modification counts even when it changed nothing.
    bool IsDirty() const;
    bool IsDirty(Stat stat) const { return _deltas.at(std::size_t(stat)).has_value(); }
    void ResetDeltas() { _deltas = {}; }

private:
    static constexpr std::size_t Count = std::size_t(Stat::HealFactor) + 1;
    std::array<FixedPoint, Count> _values;
    std::array<std::optional<FixedPoint>, Count> _deltas;
};

} // namespace Korvane::Model
