#pragma once
#include "model/Records.h"
#include <array>
#include <bitset>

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
    FixedPoint GetDelta(Stat stat) const { return IsDirty(stat) ? _deltas[std::size_t(stat)] : FixedPoint::Zero; }
    /// Leaves the deltas as they are.
    void Set(Stat stat, FixedPoint amount) { _values.at(std::size_t(stat)) = amount; }
    /// Adds an amount, clamps the result and returns it.
    FixedPoint Modify(Stat stat, FixedPoint amount, FixedPoint min, FixedPoint max, FixedPoint& delta);

    /// A modification counts even when it changed nothing.
    bool IsDirty() const { return _dirty.any(); }
    bool IsDirty(Stat stat) const { return _dirty.test(std::size_t(stat)); }
    void ResetDeltas() { _dirty.reset(); }

private:
    static constexpr std::size_t Count = std::size_t(Stat::HealFactor) + 1;
    std::array<FixedPoint, Count> _values, _deltas;
    std::bitset<Count> _dirty; // which deltas count
};

} // namespace Korvane::Model
