#include "combat_engine/abilities/NodeKind.h"
#include "combat_engine/abilities/StatusEffects.h"

// Nodes that read and change stats. What lasts undoes itself when it runs out; what is removed before stays changed.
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

static ExecutionResult GetStat(NodeRun&, const GetStatInputs& in) {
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

static ExecutionResult ModifyStat(NodeRun& run, const ModifyStatInputs& in) {
    std::size_t index = 0;
    for (auto* target : in.Targets.All()) {
        if (!in.CanTargetDead && target->IsDead()) continue;
        ModifyStatEffect effect;
        run.Initialize(effect, *target);
        const auto amount = in.Amount[index++];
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

template <Stat Changed> struct ModifyStatOverTimeEffect final : StatusEffectState {
    FixedPoint Delta; // all that this effect has done to the stat

    /// The bounds of the stat may leave it at less.
    void ChangeBy(FixedPoint amount) {
        const auto before = Target->CurrentStats.Get(Changed);
        Delta += Target->CurrentStats.ModifyStat(*this, Changed, amount - Delta) - before;
    }
    void EndOwnTurn() override {
        if (!IsActive() && !IsRemoved) ChangeBy(0);
    }
};
template <Stat Changed>
static void Read(ModifyStatOverTimeEffect<Changed>& effect, const ModifyStatOverTimeInputs& in, std::size_t index) {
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

struct ModifyExhaustionOverTimeEffect final : StatusEffectState {
    void Remove() override {
        Target->CurrentStats.SetStat(*this, Stat::Exhaustion, Exhaustion::None);
        StatusEffectState::Remove();
    }
};
static void Read(ModifyExhaustionOverTimeEffect& effect, const ModifyExhaustionOverTimeInputs& in, std::size_t index) {
    effect.Target->CurrentStats.SetStat(effect, Stat::Exhaustion, in.Exhaustion[index]);
}

/// Who is immune gets no effect, but the attempt is reported.
static void ModifyExhaustion(NodeRun& run, const ModifyExhaustionOverTimeInputs& in, CombatantState& target,
                             std::size_t index) {
    if (!target.IsImmuneToExhaustion() || in.Exhaustion[index] == Exhaustion::ImmuneToExhaustion)
        return PutOn<ModifyExhaustionOverTimeEffect>(run, in, target, index);
    ModifyExhaustionOverTimeEffect attempt;
    run.Initialize(attempt, target, 1, in.Behaviour);
    attempt.IsImmune = true;
    target.CurrentStats.SetStat(attempt, Stat::Exhaustion, Exhaustion::ImmuneToExhaustion);
}

void WakeUp(CombatantState& combatant) {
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

struct ModifyTargetConstraintOverTimeEffect final : StatusEffectState {
    void Remove() override {
        Target->CurrentStats.SetStat(*this, Stat::TargetConstraint, TargetConstraint::None);
        StatusEffectState::Remove();
    }
    void AbilityExecuted(const Ability& ability) override {
        if (ability.ShouldBreakStealth && Target->IsStealthed()) Remove();
    }
};
static void Read(ModifyTargetConstraintOverTimeEffect& effect, const ModifyTargetConstraintOverTimeInputs& in,
                 std::size_t) {
    effect.Target->CurrentStats.SetStat(effect, Stat::TargetConstraint, TargetConstraint(in.Constraint));
}

template <Stat Changed> constexpr NodeKind ModifyOverTime(std::string_view name) {
    return Node<PutOn<ModifyStatOverTimeEffect<Changed>, ModifyStatOverTimeInputs>>(name);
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
        Node<PutOn<ModifyTargetConstraintOverTimeEffect, ModifyTargetConstraintOverTimeInputs>>(
            "ModifyTargetConstraintOverTime"),
    };
    return kinds;
}

} // namespace Korvane::Combat
