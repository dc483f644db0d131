/*
 * Collects what an ability changed and derives from it the views that a presentation should aim
 * at. Changes are taken out as they are shown, so the questions asked here are answered from what
 * remains. TargetsViews is the exception: it keeps its first answer.
 */
#include "client/combat/results/AbilityResult.h"
#include "client/combat/characters/CharacterPresentation.h"

namespace Korvane::Client {
using Combat::CombatantState;

// A blow of 50 on 20 remaining health has Amount -50 and Delta -20; a heal of 50 with 20 missing
// has 20 for both. Target must not be null.
StatModified::StatModified(const Combat::StatsModifiedEventArgs& args)
    : Stat(args.Stat), Amount(args.AmountModified < 0 ? args.AmountModified : args.Delta), Delta(args.Delta),
      CurrentValue(args.CurrentValue), Target(args.Target), DamagedCombatant(args.DamagedCombatant),
      IsTargetAlive(args.Target->IsAlive()), IsOwn(args.Origin == args.Target), EffectController(args.Controller) {}

Ref<TargetView> GetTargetView(const CombatantState* combatant) {
    const auto* presentation = combatant ? FindPresentation(*combatant) : nullptr;
    return presentation ? presentation->GetAbilityTargetData() : nullptr;
}

void AbilityResult::SetCombatants(CombatantState* attacker, CombatantState* selectedTarget,
                                  Combat::CombatantList targets) {
    Attacker = attacker;
    SelectedTarget = selectedTarget;
    Targets = std::move(targets);
}

bool AbilityResult::AbilityDidAnything() const {
    return !HealthModifications.empty() || !ShieldModifications.empty() || !StatusEffectsModified.empty();
}

Ref<TargetView> AbilityResult::AttackerView() const { return GetTargetView(Attacker); }
Ref<TargetView> AbilityResult::SelectedTargetView() const { return GetTargetView(SelectedTarget); }

const TargetViews& AbilityResult::TargetsViews() const {
    // The first call freezes the list, so it must come after the changes have been filled in.
    if (!_targetsViews) _targetsViews = GetAffectedCombatants();
    return *_targetsViews;
}

TargetViews AbilityResult::GetAffectedCombatants() const {
    TargetViews views;
    const auto add = [&](const CombatantState* target) {
        // Combatants without a view are skipped, and one hit several times is listed once.
        if (const auto view = GetTargetView(target); view && !std::ranges::count(views, view)) views.push_back(view);
    };
    for (const auto& change : HealthModifications)
        if (!change->IsLifeSteal()) add(change->Target);
    for (const auto& change : ShieldModifications) add(change->Target);
    // Only a removed effect on the attacker is left out; one that the attacker gained still
    // counts. With no attacker, as at a turn start, removals count too.
    for (const auto& effect : StatusEffectsModified)
        if (!effect.IsRemoved || effect.Target != Attacker) add(effect.Target);
    return views;
}

// The entries are a copy, so a caller may pass HealthModifications itself without the loop running
// over a list that shrinks. Entries match by pointer, so another change with equal values stays.
void AbilityResult::ConsumeHealthModifications(StatModifications entries) {
    for (const auto& entry : entries) std::erase(HealthModifications, entry);
}

void AbilityResult::ConsumeShieldModifications(StatModifications entries) {
    for (const auto& entry : entries) std::erase(ShieldModifications, entry);
}

} // namespace Korvane::Client
