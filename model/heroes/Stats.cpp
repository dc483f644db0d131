#include "model/heroes/Stats.h"
#include "common/errors/Errors.h"
#include <algorithm>

namespace Korvane::Model {

FixedPoint Get(const Stats& stats, Stat stat) {
    switch (stat) {
    case Stat::Health:
        return stats.Health;
    case Stat::Attack:
        return stats.Attack;
    case Stat::Spirit:
        return stats.Spirit;
    case Stat::Critical:
        return stats.Critical;
    case Stat::Speed:
        return stats.Speed;
    case Stat::Shield:
        return stats.Shield;
    default:
        throw NotSupportedException(std::string(NameOf(stat)) + " is not a base stat.");
    }
}

FixedPoint GetMinValue(Stat stat) { return stat == Stat::TargetConstraint ? -1 : 0; }
FixedPoint GetMaxValue(Stat stat) { return stat == Stat::TargetConstraint ? FixedPoint::One : FixedPoint::MaxValue; }

FixedPoint StatsDictionary::Modify(Stat stat, FixedPoint amount, FixedPoint min, FixedPoint max, FixedPoint& delta) {
    const auto value = Get(stat);
    const auto changed = std::min(std::max(value + amount, min), max);
    delta = changed - value;
    _deltas.at(std::size_t(stat)) = GetDelta(stat) + delta;
    _dirty.set(std::size_t(stat));
    Set(stat, changed);
    return changed;
}

} // namespace Korvane::Model
