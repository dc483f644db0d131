/*
 * Attaches effects that mute abilities, trigger one or prepare a counterattack, and counts or
 * removes the effects a combatant already has. The attaching nodes go through ApplyStatusEffect,
 * which initializes the effect before the ReadInputs overload fills in the rest. A Counterattack
 * effect is just a marker: PrepareCounterattack looks for it when given damage, and turns it into
 * the same TriggerAbilityEffect that the TriggerAbility node uses. Counting and removing share
 * GetEffects, so both apply the same filter.
 */
#include "combat_engine/abilities/StatusEffects.h"
#include "combat_engine/abilities/nodes/NodeKind.h"

// Nodes that mute or trigger abilities, and nodes that count or remove status effects.
namespace Korvane::Combat {

struct MuteAbilitiesOverTimeInputs : TargetingInputs {
    Input<std::string> StatusEffectAssetsId;
    InputList<int> Duration;
    InputList<bool> AffectAbility2, AffectAbility3, AffectAbility4;
    Input<AbilityBehaviour> Behaviour = AbilityBehaviour::Debuff; // always
};
// Behaviour is left out of this list, so Connect never gives it a source and it reads as its
// fallback. The member still has to exist because ApplyStatusEffect reads it.
BOOST_DESCRIBE_STRUCT(MuteAbilitiesOverTimeInputs, (TargetingInputs),
                      (StatusEffectAssetsId, Duration, AffectAbility2, AffectAbility3, AffectAbility4))

struct MuteAbilitiesOverTimeEffect final : TargetChangeEffect {
    std::array<bool, 3> AffectedAbilities{}; // the first ability can't be muted

    // Flag i belongs to ability i + 1, since the first ability has no flag. The second loop
    // condition handles fighters with few abilities: with two abilities only flag 0 is used, and
    // with none or one the loop does nothing.
    void SetMuted(bool isMuted) {
        auto& abilities = Target->ActiveAbilities;
        for (std::size_t i = 0; i < AffectedAbilities.size() && i + 1 < abilities.size(); ++i)
            if (AffectedAbilities[i]) abilities[i + 1].IsMuted = isMuted;
    }
    void Remove() override {
        SetMuted(false);
        StatusEffectState::Remove();
    }
};
static void ReadInputs(MuteAbilitiesOverTimeEffect& effect, const MuteAbilitiesOverTimeInputs& in, std::size_t index) {
    effect.AffectedAbilities = {in.AffectAbility2[index], in.AffectAbility3[index], in.AffectAbility4[index]};
    // The flags must be stored first, because SetMuted touches only the flagged abilities.
    effect.SetMuted(true);
}

struct TriggerAbilityInputs : TargetingInputs {
    Input<std::string> StatusEffectAssetsId;
    Input<AbilityBehaviour> Behaviour = AbilityBehaviour::Buff;
    InputList<int> Duration = 1; // always
};
// Duration isn't described and so can't be connected; it stays 1, while Behaviour may be
// overridden by a graph.
BOOST_DESCRIBE_STRUCT(TriggerAbilityInputs, (TargetingInputs), (StatusEffectAssetsId, Behaviour))

void TriggerAbilityEffect::Trigger(CombatantList selected) {
    if (Target->ActiveAbilities.empty()) throw InvalidOperationException("The fighter has no ability to trigger.");
    // This points into the target's own ability list, so it depends on that element staying in
    // place while the effect is in use.
    TriggeredAbility = &Target->ActiveAbilities.front();
    SelectedCombatants = std::move(selected);
}
bool TriggerAbilityEffect::IsActive() const {
    // The effect counts as inactive while its ability isn't ready or its target is dead, even if
    // turns remain. The null test covers an effect on which Trigger hasn't run yet.
    return StatusEffectState::IsActive() && Target->IsAlive() && TriggeredAbility && TriggeredAbility->IsReady();
}
// The node preselects no combatants, unlike PrepareCounterattack, which passes the fighter and the
// attacker.
static void ReadInputs(TriggerAbilityEffect& effect, const TriggerAbilityInputs&, std::size_t) { effect.Trigger({}); }

struct CounterattackInputs : TargetingInputs {
    Input<std::string> StatusEffectAssetsId;
    InputList<int> Duration;
    Input<AbilityBehaviour> Behaviour = AbilityBehaviour::Buff;
};
BOOST_DESCRIBE_STRUCT(CounterattackInputs, (TargetingInputs), (StatusEffectAssetsId, Duration, Behaviour))

struct CounterattackEffect final : StatusEffectState {};
// Nothing needs to be filled in, but ApplyStatusEffect calls ReadInputs for its effect type, so
// the overload must exist.
static void ReadInputs(CounterattackEffect&, const CounterattackInputs&, std::size_t) {}

/// A combatant counterattacks once per action, against the last attacker.
void PrepareCounterattack(const DamageEffect& damage) {
    auto& fighter = *damage.Target;
    const auto* counterattack = fighter.GetStatusEffect<CounterattackEffect>();
    if (!counterattack || !counterattack->IsActive()) return;
    // A fighter has one effect of this type, so a further hit overwrites the previous one: after
    // damage from A and then B, the origin and the selection name B. A trigger set by the
    // TriggerAbility node is replaced in the same way.
    auto& effect = fighter.GetOrCreateStatusEffect<TriggerAbilityEffect>();
    effect.Initialize("TriggerAbility", &fighter, damage.Origin, 1, AbilityBehaviour::Debuff);
    effect.Trigger({&fighter, damage.Origin});
}

struct HandleActiveEffectsInputs : TargetingInputs {
    Input<StatusEffectBehaviour> Behaviour = StatusEffectBehaviour::Any;
    Input<std::string> Controller = std::string();
};
BOOST_DESCRIBE_STRUCT(HandleActiveEffectsInputs, (TargetingInputs), (Behaviour, Controller))

using EffectList = boost::container::small_vector<StatusEffectState*, 10>;

// The result holds non-owning pointers in the order of the target's StatusEffects. An empty
// controller name matches any controller; otherwise the name must be equal, as in
// "TriggerAbility".
static EffectList GetEffects(const CombatantState& target, const HandleActiveEffectsInputs& in) {
    const StatusEffectBehaviour behaviour = in.Behaviour;
    const std::string controller = in.Controller;
    EffectList found;
    for (const auto& effect : target.StatusEffects)
        if (effect->IsActive() && (controller.empty() || effect->Controller == controller) &&
            (behaviour == StatusEffectBehaviour::Any ||
             (behaviour == StatusEffectBehaviour::Buff ? effect->IsBuff() : effect->IsDebuff())))
            found.push_back(effect.get());
    return found;
}

static ExecutionResult CountStatusEffects(NodeContext&, const HandleActiveEffectsInputs& in) {
    // A target without matching effects yields 0, so the numbers stay aligned with the target
    // list.
    return GetForEach(in.Targets, [&](const auto& target) { return FixedPoint(int(GetEffects(target, in).size())); });
}

struct RemoveActiveEffectsInputs : HandleActiveEffectsInputs {
    Input<int> MaxCount = 0;
    Input<RemoveCondition> Condition = RemoveCondition::All;
};
BOOST_DESCRIBE_STRUCT(RemoveActiveEffectsInputs, (HandleActiveEffectsInputs), (MaxCount, Condition))

/// With MaxCount 0, `All` removes every effect and `Random` removes none.
static ExecutionResult RemoveActiveEffects(NodeContext& context, const RemoveActiveEffectsInputs& in) {
    for (const auto* target : in.Targets.All()) {
        // Effects are collected before any is removed, so Remove never runs while StatusEffects is
        // being iterated. MaxCount applies to each target separately.
        auto effects = GetEffects(*target, in);
        const int maxCount = in.MaxCount;
        // Without Random, the first effects in list order go: with five matches and a MaxCount of
        // 2, the first two are removed. A negative MaxCount means no limit there, and testing its
        // sign first keeps it from being converted to a huge unsigned size.
        if (in.Condition == RemoveCondition::Random)
            effects = ListRandomizer(*context.State.Random).GetRandom(effects, maxCount, RandomCondition::Unique);
        else if (maxCount > 0 && effects.size() > std::size_t(maxCount))
            effects.resize(std::size_t(maxCount));
        for (auto* effect : effects) effect->Remove();
    }
    return {};
}

std::span<const NodeKind> StatusEffectNodes() {
    static constexpr NodeKind kinds[] = {
        Node<ApplyStatusEffect<MuteAbilitiesOverTimeEffect, MuteAbilitiesOverTimeInputs>>("MuteAbilities"),
        Node<ApplyStatusEffect<TriggerAbilityEffect, TriggerAbilityInputs>>("TriggerAbility"),
        Node<ApplyStatusEffect<CounterattackEffect, CounterattackInputs>>("Counterattack"),
        Node<CountStatusEffects>("CountStatusEffects"),
        Node<RemoveActiveEffects>("RemoveActiveEffects"),
    };
    return kinds;
}

} // namespace Korvane::Combat
