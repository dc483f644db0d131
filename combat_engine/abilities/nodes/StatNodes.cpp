/*
 * Reads stats, changes them at once, or changes them for a number of turns through a status effect
 * kept on the target. For the timed nodes, ApplyStatusEffect finds or creates the effect,
 * initializes it and then calls the matching ReadInputs overload, which writes the stat. That
 * order matters because ReadInputs reaches the combatant through effect.Target. Timed numeric
 * changes remember how much they applied so that it can be taken back, whereas exhaustion and
 * target constraints are reset to None on removal.
 */
#include "combat_engine/abilities/StatusEffects.h"
#include "combat_engine/abilities/nodes/NodeKind.h"

// Nodes that read and modify stats. A timed change is reverted when it expires, but not when it is removed early.
namespace Korvane::Combat {

struct GetStatInputs : TargetingInputs {
    Input<Stat> Stat;
    Input<ValueCondition> Condition;
};
BOOST_DESCRIBE_STRUCT(GetStatInputs, (TargetingInputs), (Stat, Condition))

static FixedPoint GetValue(const StatsState& stats, Stat stat, ValueCondition condition) {
    if (condition == ValueCondition::Initial) return Model::Get(stats.InitialStats, stat);
    return condition == ValueCondition::Percentage ? stats.GetAsPercentage(stat) : stats.Get(stat);
}

static ExecutionResult GetStat(NodeContext&, const GetStatInputs& in) {
    return GetForEach(in.Targets,
                      [&](const auto& target) { return GetValue(target.CurrentStats, in.Stat, in.Condition); });
}

struct ModifyStatInputs : TargetingInputs {
    InputList<FixedPoint> Amount;
    Input<Stat> Stat;
    Input<Difference> Difference;
    Input<bool> CanTargetDead;
};
BOOST_DESCRIBE_STRUCT(ModifyStatInputs, (TargetingInputs), (Amount, Stat, Difference, CanTargetDead))

static ExecutionResult ModifyStat(NodeContext& context, const ModifyStatInputs& in) {
    std::size_t index = 0;
    for (auto* target : in.Targets.All()) {
        // The generic per-target form skips the dead, so this node has its own loop. The index
        // advances only for combatants that are changed: with targets A, B and C, where A is dead
        // and excluded, B takes Amount[0] and C takes Amount[1].
        if (!in.CanTargetDead && target->IsDead()) continue;
        // This effect is local and isn't added to the target's status effects. It accompanies the
        // stat change as its cause, so it has to be initialized before the call.
        ModifyStatEffect effect;
        context.Initialize(effect, *target);
        const auto amount = in.Amount[index++];
        // Absolute makes the amount the new value of the stat, while Relative adds it to the
        // current value.
        if (in.Difference == Difference::Absolute)
            target->CurrentStats.SetStat(effect, in.Stat, amount);
        else
            target->CurrentStats.ModifyStat(effect, in.Stat, amount);
    }
    return {};
}

struct ModifyStatOverTimeInputs : TargetingInputs {
    InputList<FixedPoint> Amount;
    InputList<int> Duration;
    Input<std::string> StatusEffectAssetsId;
    Input<AbilityBehaviour> Behaviour;
};
BOOST_DESCRIBE_STRUCT(ModifyStatOverTimeInputs, (TargetingInputs), (Amount, Duration, StatusEffectAssetsId, Behaviour))

template <Stat Changed> struct ModifyStatOverTimeEffect final : TargetChangeEffect {
    FixedPoint Delta; // the total change applied so far

    /// The stat's bounds may clamp the change.
    void ChangeBy(FixedPoint amount) {
        // Recording the measured difference instead of the requested amount keeps the later
        // reversal exact. If a stat of 90 is capped at 100, a change of 20 yields 100 and a Delta
        // of 10, so the reversal subtracts 10 and returns to 90.
        const auto before = Target->CurrentStats.Get(Changed);
        Delta += Target->CurrentStats.ModifyStat(*this, Changed, amount - Delta) - before;
    }
    void EndOwnTurn() override {
        // A total of zero means applying minus Delta. Once Delta is back to zero, further calls at
        // later turn ends change nothing.
        if (!IsActive() && !IsRemoved) ChangeBy(0);
    }
};
template <Stat Changed>
static void ReadInputs(ModifyStatOverTimeEffect<Changed>& effect, const ModifyStatOverTimeInputs& in,
                       std::size_t index) {
    // The amount is the new total, not an addition, because a refresh reuses the effect together
    // with its Delta. Refreshing an unclamped 20 with 30 adds just 10.
    effect.ChangeBy(in.Amount[index]);
}

struct ModifyExhaustionOverTimeInputs : TargetingInputs {
    InputList<Exhaustion> Exhaustion;
    InputList<int> Duration;
    Input<std::string> StatusEffectAssetsId;
    Input<AbilityBehaviour> Behaviour;
};
BOOST_DESCRIBE_STRUCT(ModifyExhaustionOverTimeInputs, (TargetingInputs),
                      (Exhaustion, Duration, StatusEffectAssetsId, Behaviour))

struct ModifyExhaustionOverTimeEffect final : TargetChangeEffect {
    void Remove() override {
        // The effect keeps no record of an earlier state, so removal always leaves None rather
        // than restoring what was there before.
        Target->CurrentStats.SetStat(*this, Stat::Exhaustion, Exhaustion::None);
        StatusEffectState::Remove();
    }
    /// Immunity matters only between the target's turns.
    int TurnsLeft() const override {
        return Target->IsExhausted() ? TargetChangeEffect::TurnsLeft() : StatusEffectState::TurnsLeft();
    }
};
static void ReadInputs(ModifyExhaustionOverTimeEffect& effect, const ModifyExhaustionOverTimeInputs& in,
                       std::size_t index) {
    effect.Target->CurrentStats.SetStat(effect, Stat::Exhaustion, in.Exhaustion[index]);
}

/// An immune target gets no effect, but the attempt still raises an event.
static void ModifyExhaustion(NodeContext& context, const ModifyExhaustionOverTimeInputs& in, CombatantState& target,
                             std::size_t index) {
    // An immune target can still be given immunity again, which refreshes its effect; any other
    // state takes the branch below.
    if (!target.IsImmuneToExhaustion() || in.Exhaustion[index] == Exhaustion::ImmuneToExhaustion)
        return ApplyStatusEffect<ModifyExhaustionOverTimeEffect>(context, in, target, index);
    ModifyExhaustionOverTimeEffect attempt;
    context.Initialize(attempt, target, 1, in.Behaviour);
    // The flag is set before SetStat so that the attempt already carries it when the stat is
    // written. Writing ImmuneToExhaustion instead of the requested state keeps the target immune.
    attempt.IsImmune = true;
    target.CurrentStats.SetStat(attempt, Stat::Exhaustion, Exhaustion::ImmuneToExhaustion);
}

void WakeUp(CombatantState& combatant) {
    // Other exhaustion states, immunity among them, use the same effect type, so this check keeps
    // them from being removed. Without a stored effect, a sleeping combatant stays asleep.
    if (!combatant.IsSleeping()) return;
    if (auto* effect = combatant.GetStatusEffect<ModifyExhaustionOverTimeEffect>()) effect->Remove();
}

struct ModifyTargetConstraintOverTimeInputs : TargetingInputs {
    Input<TargetConstraint> Constraint;
    InputList<int> Duration;
    Input<std::string> StatusEffectAssetsId;
    Input<AbilityBehaviour> Behaviour;
};
BOOST_DESCRIBE_STRUCT(ModifyTargetConstraintOverTimeInputs, (TargetingInputs),
                      (Constraint, Duration, StatusEffectAssetsId, Behaviour))

struct ModifyTargetConstraintOverTimeEffect final : TargetChangeEffect {
    void Remove() override {
        Target->CurrentStats.SetStat(*this, Stat::TargetConstraint, TargetConstraint::None);
        StatusEffectState::Remove();
    }
    void AbilityExecuted(const Ability& ability) override {
        // The stealth check matters because this effect type also carries other constraints, which
        // survive the ability.
        if (ability.ShouldBreakStealth && Target->IsStealthed()) Remove();
    }
};
static void ReadInputs(ModifyTargetConstraintOverTimeEffect& effect, const ModifyTargetConstraintOverTimeInputs& in,
                       std::size_t) {
    // Constraint is a single value shared by the targets, so the index isn't needed here, unlike
    // for Duration.
    effect.Target->CurrentStats.SetStat(effect, Stat::TargetConstraint, TargetConstraint(in.Constraint));
}

// Making the stat a template argument gives each stat its own effect type. Effects are looked up
// by type, so a speed change refreshes an earlier speed change and leaves one to attack alone.
template <Stat Changed> constexpr NodeKind ModifyOverTime(std::string_view name) {
    return Node<ApplyStatusEffect<ModifyStatOverTimeEffect<Changed>, ModifyStatOverTimeInputs>>(name);
}

std::span<const NodeKind> StatNodes() {
    static constexpr NodeKind kinds[] = {
        Node<GetStat>("CombatantStat"),
        Node<ModifyStat>("ModifyStat"),
        ModifyOverTime<Stat::Attack>("ModifyAttackOverTime"),
        ModifyOverTime<Stat::Critical>("ModifyCriticalOverTime"),
        ModifyOverTime<Stat::HealFactor>("ModifyHealFactorOverTime"),
        ModifyOverTime<Stat::Speed>("ModifySpeedOverTime"),
        ModifyOverTime<Stat::Spirit>("ModifySpiritOverTime"),
        Node<ModifyExhaustion>("ModifyExhaustionOverTime"),
        Node<ApplyStatusEffect<ModifyTargetConstraintOverTimeEffect, ModifyTargetConstraintOverTimeInputs>>(
            "ModifyTargetConstraintOverTime"),
    };
    return kinds;
}

} // namespace Korvane::Combat
