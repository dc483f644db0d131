#include "client/combat/results/AbilityResultFactory.h"
#include "combat_engine/hybrid/CombatManager.h"

namespace Korvane::Client {
using Combat::CombatantList, Combat::CombatantState;

AbilityResultFactory::AbilityResultFactory(Combat::CombatManagerBase& combatManager) {
    _subscriptions.push_back(combatManager.StatsModified.Subscribe([this](auto& args) { OnStatsModified(args); }));
    _subscriptions.push_back(
        combatManager.StatusEffectModified.Subscribe([this](auto& args) { OnStatusEffectModified(args); }));
}

void AbilityResultFactory::OnStatsModified(const Combat::StatsModifiedEventArgs& args) {
    if (args.Stat == Model::Stat::Health) _healthsModified.push_back(std::make_shared<StatModified>(args));
    if (args.Stat == Model::Stat::Shield) _shieldsModified.push_back(std::make_shared<StatModified>(args));
}

void AbilityResultFactory::OnStatusEffectModified(const Combat::StatusEffectEventArgs& args) {
    _modifiedStatusEffects.emplace_back(args.Effect);
}

void AbilityResultFactory::Clear() {
    _healthsModified.clear();
    _shieldsModified.clear();
    _modifiedStatusEffects.clear();
}

namespace {

/// Finds whom the current combatant's ability was aimed at.
struct AbilityTargetGetter {
    const Combat::TurnOrderState& turnOrder;
    const AbilityResult& result;

    CombatantList GetTargetCombatants() const {
        const bool isBuff = IsBuff(*turnOrder.CurrentCombatant->CurrentAbility->Ability);
        return isBuff ? turnOrder.GetAllies() : turnOrder.GetEnemies();
    }

    /// The only one of the targeted side that was hit or healed, else the only affected combatant, else the selected
    /// one of that side, else its first.
    CombatantState* GetSelectedCombatant() const {
        const auto targets = GetTargetCombatants();
        const auto isAffected = [&](const CombatantState* target) {
            return std::ranges::any_of(result.HealthModifications, [&](const auto& change) {
                return change->Target == target && !change->IsLifeSteal();
            });
        };
        if (std::ranges::count_if(targets, isAffected) == 1) return *std::ranges::find_if(targets, isAffected);
        if (auto* affected = TryGetAffectedTarget()) return affected;
        const auto& selected = turnOrder.SelectedCombatants;
        if (const auto found = std::ranges::find_first_of(selected, targets); found != selected.end()) return *found;
        return targets.empty() ? nullptr : targets.front();
    }

    CombatantState* TryGetAffectedTarget() const {
        if (result.HealthModifications.size() == 1) return result.HealthModifications[0]->Target;
        // Of several who were hit, the one with a shield isn't the target for that.
        if (result.ShieldModifications.size() == 1 && result.HealthModifications.empty())
            return result.ShieldModifications[0]->Target;
        return result.StatusEffectsModified.size() == 1 ? result.StatusEffectsModified[0].Target : nullptr;
    }
};

} // namespace

std::shared_ptr<AbilityResult> AbilityResultFactory::Create(const Combat::TurnOrderState& turnOrder,
                                                            bool shouldSetCombatants) const {
    auto result = CreateEmpty();
    result->HealthModifications = _healthsModified;
    result->ShieldModifications = _shieldsModified;
    result->StatusEffectsModified = _modifiedStatusEffects;
    if (auto* attacker = turnOrder.CurrentCombatant; shouldSetCombatants && attacker && attacker->CurrentAbility) {
        const AbilityTargetGetter getter{turnOrder, *result};
        result->SetCombatants(attacker, getter.GetSelectedCombatant(), getter.GetTargetCombatants());
    }
    return result;
}

// ---- Hybrid

HybridAbilityResultFactory::HybridAbilityResultFactory(Combat::Hybrid::CombatManager& combatManager)
    : AbilityResultFactory(combatManager) {
    _subscriptions.push_back(combatManager.UltimateMeterChanged.Subscribe(
        [this](auto& args) { _ultimateMeterEventArgses.push_back(args); }));
}

void HybridAbilityResultFactory::ClearAll() {
    _ultimateMeterEventArgses.clear();
    Clear();
}

std::shared_ptr<AbilityResult> HybridAbilityResultFactory::CreateEmpty() const {
    auto result = std::make_shared<HybridAbilityResult>();
    result->UltimateMeterEventArgses = _ultimateMeterEventArgses;
    return result;
}

} // namespace Korvane::Client
