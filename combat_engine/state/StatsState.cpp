#include "combat_engine/state/StatsState.h"
#include "combat_engine/state/StatusEffectState.h"

namespace Korvane::Combat {

StatsModifiedEventArgs::StatsModifiedEventArgs(const StatusEffectState& origin, Model::Stat stat,
                                               FixedPoint currentValue, FixedPoint amountModified, FixedPoint delta)
    : Stat(stat), CurrentValue(currentValue), AmountModified(amountModified), Delta(delta), Target(origin.Target),
      Origin(origin.Origin), DamagedCombatant(origin.DamagedCombatant ? origin.DamagedCombatant : origin.Target),
      CurrentDuration(origin.CurrentDuration), Duration(origin.Duration), Controller(origin.Controller),
      IsRemoved(origin.IsRemoved), IsCritical(origin.IsCritical), IsImmune(origin.IsImmune),
      Behaviour(origin.Behaviour) {}

StatsState::StatsState(const Stats& initialStats, ModifiedAction modified)
    : InitialStats(initialStats), _modified(std::move(modified)) {
    for (const auto stat : {Stat::Health, Stat::Attack, Stat::Spirit, Stat::Shield, Stat::Critical, Stat::Speed})
        _values.Set(stat, Model::Get(initialStats, stat));
    _values.Set(Stat::HealFactor, 1);
}

FixedPoint StatsState::GetAsPercentage(Stat stat) const { return Get(stat) / Model::Get(InitialStats, stat); }

FixedPoint StatsState::ModifyStat(const StatusEffectState& origin, Stat stat, FixedPoint amount) {
    return ModifyStat(origin, stat, amount, GetMinValue(stat), GetMaxValue(stat));
}
FixedPoint StatsState::ModifyStat(const StatusEffectState& origin, Stat stat, FixedPoint amount, FixedPoint max) {
    return ModifyStat(origin, stat, amount, GetMinValue(stat), max);
}
FixedPoint StatsState::ModifyStat(const StatusEffectState& origin, Stat stat, FixedPoint amount, FixedPoint min,
                                  FixedPoint max) {
    FixedPoint delta;
    const auto value = _values.Modify(stat, amount, min, max, delta);
    if (_modified) _modified({origin, stat, value, amount, delta});
    return value;
}

void StatsState::SetStat(const StatusEffectState& origin, Stat stat, FixedPoint value) {
    ModifyStat(origin, stat, value - Get(stat));
}

} // namespace Korvane::Combat
