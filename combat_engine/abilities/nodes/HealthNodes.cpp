#include "combat_engine/abilities/StatusEffects.h"
#include "combat_engine/abilities/nodes/NodeKind.h"
#include "model/heroes/Combatant.h"
#include "model/heroes/ElementalAffinities.h"

// Damage and healing nodes, instant or applied at the start of each of the target's turns.
namespace Korvane::Combat {

struct DamageInputs : TargetingInputs {
    InputList<FixedPoint> Amount;
    InputList<CharacterColor> Color;
    InputList<FixedPoint> PiercingFactor;
    InputList<FixedPoint> CriticalMultiplier = FixedPoint::Two;
    InputList<CharacterColor> TargetColor = CharacterColor::Default;
};
BOOST_DESCRIBE_STRUCT(DamageInputs, (TargetingInputs), (Amount, Color, PiercingFactor, CriticalMultiplier, TargetColor))

struct DamageOverTimeInputs : TargetingInputs {
    InputList<FixedPoint> Amount;
    InputList<CharacterColor> Color;
    InputList<FixedPoint> PiercingFactor;
    InputList<int> Duration;
    Input<std::string> StatusEffectAssetsId;
    InputList<FixedPoint> CriticalMultiplier = FixedPoint::Two;
    Input<AbilityBehaviour> Behaviour = AbilityBehaviour::Debuff;
    InputList<CharacterColor> TargetColor = CharacterColor::Default;
};
BOOST_DESCRIBE_STRUCT(DamageOverTimeInputs, (TargetingInputs),
                      (Amount, Color, PiercingFactor, Duration, StatusEffectAssetsId, CriticalMultiplier, Behaviour,
                       TargetColor))

struct HealInputs : TargetingInputs {
    InputList<FixedPoint> Amount;
    InputList<FixedPoint> CriticalMultiplier = FixedPoint::Two;
};
BOOST_DESCRIBE_STRUCT(HealInputs, (TargetingInputs), (Amount, CriticalMultiplier))

struct HealOverTimeInputs : TargetingInputs {
    InputList<FixedPoint> Amount;
    InputList<int> Duration;
    Input<std::string> StatusEffectAssetsId;
    InputList<FixedPoint> CriticalMultiplier = FixedPoint::Two;
    Input<int> Unused5 = 0, Unused6 = 0;
    Input<AbilityBehaviour> Behaviour = AbilityBehaviour::Buff;
};
BOOST_DESCRIBE_STRUCT(HealOverTimeInputs, (TargetingInputs),
                      (Amount, Duration, StatusEffectAssetsId, CriticalMultiplier, Unused5, Unused6, Behaviour))

static void ReadInputs(HealthEffect& effect, const auto& in, std::size_t index) {
    effect.Amount = in.Amount[index];
    effect.CriticalFactor = effect.Origin->CurrentStats.Get(Stat::Critical);
    effect.CriticalMultiplier = in.CriticalMultiplier[index];
}
static void ReadInputs(DamageEffect& effect, const auto& in, std::size_t index) {
    ReadInputs(static_cast<HealthEffect&>(effect), in, index);
    effect.Color = in.Color[index];
    effect.TargetColor = in.TargetColor[index];
    effect.PiercingFactor = in.PiercingFactor[index];
}

/// Always consumes one random number, whatever the critical chance.
static FixedPoint ApplyCriticalValue(FixedPoint amount, HealthEffect& effect, IRandom& random) {
    if (random.Next(0, 100) >= int(effect.CriticalFactor)) return amount;
    effect.IsCritical = true;
    return amount * (effect.CriticalMultiplier == 0 ? FixedPoint::Two : effect.CriticalMultiplier);
}

/// Returns the damage left after the shield has absorbed its part.
static FixedPoint ApplyShield(FixedPoint amount, const DamageEffect& damage) {
    auto& stats = damage.Target->CurrentStats;
    const auto shield = stats.Get(Stat::Shield);
    if (shield <= 0) return amount;
    return stats.ModifyStat(damage, Stat::Shield, -amount) == 0 ? amount - shield : 0;
}

static FixedPoint GetMultiplier(const DamageEffect& damage) {
    const auto colorOf = [](CharacterColor color, const CombatantState& combatant) {
        return color == CharacterColor::Default ? combatant.Combatant->Color : color;
    };
    const auto color = colorOf(damage.Color, *damage.Origin), target = colorOf(damage.TargetColor, *damage.Target);
    const auto affinity = ElementalAffinities::Get(color);
    if (HasColor(affinity.StrongTo) && affinity.StrongTo == target) return FixedPoint::Two;
    if (HasColor(affinity.WeakTo) && affinity.WeakTo == target) return FixedPoint::Half;
    return FixedPoint::One;
}

FixedPoint DamageEffect::GetUsualAmount() const { return Amount * GetMultiplier(*this); }

static FixedPoint Calculate(DamageEffect& damage, IRandom& random) {
    auto amount = damage.GetUsualAmount();
    amount = ApplyCriticalValue(amount, damage, random);
    amount = ModifyDamage(amount, damage);
    amount = ApplyShield(amount, damage);
    StealLife(amount, damage);
    return -amount;
}
static FixedPoint Calculate(HealEffect& heal, IRandom& random) {
    return ApplyCriticalValue(heal.Amount * heal.Target->CurrentStats.Get(Stat::HealFactor), heal, random);
}

/// Applies one tick of the effect to the target's health, unless the effect has expired.
static void Apply(auto& effect, CombatState& state) {
    if (!effect.IsActive()) return;
    const auto amount = Calculate(effect, *state.Random);
    auto& stats = effect.Target->CurrentStats;
    stats.ModifyStat(effect, Stat::Health, amount, stats.InitialStats.Health);
    effect.StepDuration();
}

template <class Effect> struct OverTime final : Effect {
    void StartOwnTurn(CombatState& state) override { Apply<Effect>(*this, state); }
};
using DamageOverTimeEffect = OverTime<DamageEffect>;
using HealOverTimeEffect = OverTime<HealEffect>;

static void Damage(NodeContext& context, const DamageInputs& in, CombatantState& target, std::size_t index) {
    DamageEffect effect;
    context.Initialize(effect, target);
    ReadInputs(effect, in, index);
    Apply(effect, context.State);
    PrepareCounterattack(effect);
}

static void Heal(NodeContext& context, const HealInputs& in, CombatantState& target, std::size_t index) {
    HealEffect effect;
    context.Initialize(effect, target);
    ReadInputs(effect, in, index);
    Apply(effect, context.State);
}

std::span<const NodeKind> HealthNodes() {
    static constexpr NodeKind kinds[] = {
        Node<Damage>("Damage"),
        Node<Heal>("Heal"),
        Node<ApplyStatusEffect<DamageOverTimeEffect, DamageOverTimeInputs>>("DamageOverTime"),
        Node<ApplyStatusEffect<HealOverTimeEffect, HealOverTimeInputs>>("HealOverTime"),
    };
    return kinds;
}

} // namespace Korvane::Combat
