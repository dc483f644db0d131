#include "combat_engine/abilities/StatusEffects.h"
#include "combat_engine/abilities/nodes/NodeKind.h"

// Nodes whose status effects modify the damage that a combatant deals or takes.
namespace Korvane::Combat {

struct DamageModifierInputs : TargetingInputs {
    Input<std::string> StatusEffectAssetsId;
    InputList<int> Duration;
    Input<AbilityBehaviour> Behaviour = AbilityBehaviour::Buff;
    InputList<FixedPoint> Percentage = FixedPoint::OneHundred;
};
BOOST_DESCRIBE_STRUCT(DamageModifierInputs, (TargetingInputs), (StatusEffectAssetsId, Duration, Behaviour, Percentage))

struct LifeStealInputs : DamageModifierInputs {};
BOOST_DESCRIBE_STRUCT(LifeStealInputs, (DamageModifierInputs), ())

struct PercentageEffect : StatusEffectState {
    FixedPoint Percentage;
    FixedPoint GetFactor() const { return Percentage / FixedPoint::OneHundred; }
};
static void ReadInputs(PercentageEffect& effect, const DamageModifierInputs& in, std::size_t index) {
    effect.Percentage = in.Percentage[index];
}

struct LifeStealEffect final : PercentageEffect {};

struct DamageModifierEffect : PercentageEffect {
    const DamageModifierEffect* AsDamageModifier() const final { return this; }
    /// True if it modifies damage taken, false for damage dealt.
    virtual bool IsTargetModifier() const = 0;
    virtual FixedPoint ModifyDamage(FixedPoint amount, const DamageEffect& damage) const = 0;
};

/// Reduces damage from one ability sub-type by a percentage.
template <AbilitySubType SubType> struct ProtectionEffect final : DamageModifierEffect {
    bool IsTargetModifier() const override { return true; }
    FixedPoint ModifyDamage(FixedPoint amount, const DamageEffect& damage) const override {
        return damage.Origin->CurrentAbility->Ability->SubType == SubType ? amount - amount * GetFactor() : amount;
    }
};
using EvadeEffect = ProtectionEffect<AbilitySubType::Attack>;
using AbsorbEffect = ProtectionEffect<AbilitySubType::Spell>;

/// Increases damage by a percentage for each active buff.
struct AmplifyEffect final : DamageModifierEffect {
    bool IsTargetModifier() const override { return false; }
    FixedPoint ModifyDamage(FixedPoint amount, const DamageEffect&) const override {
        const auto buffs = std::ranges::count_if(
            Target->StatusEffects, [](const auto& effect) { return effect->IsActive() && effect->IsBuff(); });
        return amount + amount * int(buffs) * GetFactor();
    }
    /// Counted like the raised Attack that comes with it, without the turn in which it is applied. If it lasts no
    /// longer, that one counts.
    int TurnsLeft() const override {
        return Duration > 1 ? Duration - 1 - CompletedTurns : StatusEffectState::TurnsLeft();
    }
};

/// Increases damage by a percentage of the combatant's shield.
struct ShieldforceEffect final : DamageModifierEffect {
    bool IsTargetModifier() const override { return false; }
    FixedPoint ModifyDamage(FixedPoint amount, const DamageEffect&) const override {
        return amount + Target->CurrentStats.Get(Stat::Shield) * GetFactor();
    }
};

FixedPoint ModifyDamage(FixedPoint amount, const DamageEffect& damage) {
    for (const bool ofTarget : {false, true})
        for (const auto& effect : (ofTarget ? damage.Target : damage.Origin)->StatusEffects)
            if (const auto* modifier = effect->AsDamageModifier())
                if (modifier->IsActive() && modifier->IsTargetModifier() == ofTarget)
                    amount = modifier->ModifyDamage(amount, damage);
    return amount;
}

void StealLife(FixedPoint amount, const DamageEffect& damage) {
    if (amount == 0) return;
    const auto* lifeSteal = damage.Origin->GetStatusEffect<LifeStealEffect>();
    if (!lifeSteal || !lifeSteal->IsActive()) return;
    HealEffect heal; // the event's target is the healed attacker
    heal.Initialize(damage.Controller, damage.Origin, damage.Origin, damage.Duration, damage.Behaviour);
    heal.IsCritical = damage.IsCritical;
    heal.DamagedCombatant = damage.Target;
    auto& stats = damage.Origin->CurrentStats;
    stats.ModifyStat(heal, Stat::Health, amount * lifeSteal->GetFactor(), stats.InitialStats.Health);
}

std::span<const NodeKind> DamageModifierNodes() {
    static constexpr NodeKind kinds[] = {
        Node<ApplyStatusEffect<EvadeEffect, DamageModifierInputs>>("Evade"),
        Node<ApplyStatusEffect<AbsorbEffect, DamageModifierInputs>>("Absorb"),
        Node<ApplyStatusEffect<AmplifyEffect, DamageModifierInputs>>("Amplify"),
        Node<ApplyStatusEffect<ShieldforceEffect, DamageModifierInputs>>("Shieldforce"),
        Node<ApplyStatusEffect<LifeStealEffect, LifeStealInputs>>("LifeSteal"),
    };
    return kinds;
}

} // namespace Korvane::Combat
