/*
 * Reports authored numbers as combat events and lets the ordinary result factory assemble them.
 * Each stat change or buff first becomes a status effect state with its target and origin; the
 * events gathered in a local factory then become one AbilityResult. The hybrid variant builds on
 * the plain one and adds the ultimate charges.
 */
#include "client/tutorial/directors/FtueAbilityResultFactory.h"
#include "combat_engine/state/TurnOrderState.h"
#include <fmt/format.h>

namespace Korvane::Client {
using Combat::CombatantList, Combat::CombatantState, Model::AbilityBehaviour, Model::Stat;

FtueEffect::FtueEffect(const FtueAbilityEffect& effect, CombatantState& target, CombatantState* origin) {
    // This range check relies on the supported stats lying together in the enum, from Health to
    // HealFactor.
    if (effect.StatType < Stat::Health || effect.StatType > Stat::HealFactor)
        throw NotImplementedException(fmt::format("{0} not implemented: {1}", "Stat", int(effect.StatType)));
    // The sign of Delta picks the controller of a health change: 25 gives Heal, -40 gives Damage,
    // and 0 counts as Damage too.
    if (effect.StatType != Stat::Health)
        Initialize("ModifyStat", &target, origin, 1, {});
    else if (effect.Delta > 0)
        Initialize("Heal", &target, origin, 1, AbilityBehaviour::Buff);
    else
        Initialize("Damage", &target, origin, 1, AbilityBehaviour::Debuff);
}

/// Also the id of the effect's icon. Empty for an unknown type.
static std::string_view ControllerOf(BuffEffectType type) {
    // The index is the enum's value, so the order here must follow BuffEffectType.
    static constexpr std::string_view Controllers[] = {
        "HealOverTime",           "ModifyAttackOverTime",     "DamageOverTime",
        "ModifyCriticalOverTime", "ModifyExhaustionOverTime", "ModifyHealFactorOverTime",
        "ModifySpeedOverTime"};
    // A negative value becomes huge in the cast, so one comparison rejects both ends.
    return std::size_t(type) < std::size(Controllers) ? Controllers[std::size_t(type)] : "";
}

FtueBuffEffectState::FtueBuffEffectState(const FtueBuffEffect& effect, CombatantState& target, CombatantState* origin) {
    Initialize(ControllerOf(effect.Type), &target, origin, effect.Duration, {});
    AssetsId = Controller;
    if (effect.Remove) StatusEffectState::Remove();
}

/// A change of attack is shown as a number, like one of health.
void FtueAbilityResultFactory::Add(const FtueAbilityEffect& effect, CombatantState& target, CombatantState& origin) {
    FtueEffect cause(effect, target, &origin);
    // An Attack change with a Delta of 15 is reported as Health with 15, while its cause, made
    // from the authored stat, still says ModifyStat.
    const Stat stat = effect.StatType == Stat::Attack ? Stat::Health : effect.StatType;
    if (stat == Stat::Health || stat == Stat::Shield)
        OnStatsModified({cause, stat, effect.CurrentValue, effect.AmountModified, effect.Delta});
    else
        OnStatusEffectModified({cause});
}

std::shared_ptr<AbilityResult> FtueAbilityResultFactory::Create(const FtueAbilityExecutionDirectorBlueprint& blueprint,
                                                                const FtueAbilityCombatants& combatants,
                                                                const CombatantList& allCombatants) {
    FtueAbilityResultFactory factory;
    for (const auto& effect : blueprint.FtueAbilityEffects)
        factory.Add(effect, GetCombatant(allCombatants, IdOf(effect.CharacterTarget)), combatants.Current);
    for (const auto& buff : blueprint.FtueBuffEffect) {
        FtueBuffEffectState effect(buff, GetCombatant(allCombatants, buff.CharacterTarget), &combatants.Current);
        factory.OnStatusEffectModified({effect});
    }
    // The static Create hides the inherited one, hence the qualified name.
    const auto result = factory.AbilityResultFactory::Create(Combat::TurnOrderState(nullptr), false);
    const auto& [current, selected, targets] = combatants;
    // Without a selected combatant the first target stands in; with no targets either, it stays
    // null.
    result->SetCombatants(&current, selected || targets.empty() ? selected : targets.front(), targets);
    return result;
}

std::shared_ptr<HybridAbilityResult>
FtueAbilityResultFactory::CreateHybrid(const FtueHybridAbilityExecutionDirectorBlueprint& blueprint,
                                       const FtueAbilityCombatants& combatants, const CombatantList& allCombatants) {
    const auto result = std::make_shared<HybridAbilityResult>();
    // Assigns only the AbilityResult part, so the fields that HybridAbilityResult adds keep their
    // defaults until the loop below.
    static_cast<AbilityResult&>(*result) = *Create(blueprint, combatants, allCombatants);
    for (const auto& meter : blueprint.UltimateMeter)
        result->UltimateMeterEventArgses.push_back({IdOf(meter.Character), meter.CurrentCharge});
    return result;
}

} // namespace Korvane::Client
