#pragma once
#include "client/combat/results/AbilityResult.h"

namespace Korvane::Combat {
class CombatManagerBase;
class TurnOrderState;
namespace Hybrid {
class CombatManager;
}
} // namespace Korvane::Combat

namespace Korvane::Client {

/// Collects changes of health, shield and status effects, and hands out independent snapshots of them. It has no lock:
/// don't call it from the main thread while an action is executing.
class AbilityResultFactory {
public:
    /// Collects only what it is given.
    AbilityResultFactory() = default;
    /// Collects what the battle reports, until `Terminate`.
    explicit AbilityResultFactory(Combat::CombatManagerBase& combatManager);
    AbilityResultFactory(const AbilityResultFactory&) = delete;
    virtual ~AbilityResultFactory() = default;

    void OnStatsModified(const Combat::StatsModifiedEventArgs& args);
    void OnStatusEffectModified(const Combat::StatusEffectEventArgs& args);

    /// With `shouldSetCombatants`, the result names the current combatant and the targets of its current ability.
    std::shared_ptr<AbilityResult> Create(const Combat::TurnOrderState& turnOrder, bool shouldSetCombatants) const;
    /// Drops the changes of health, shield and status effects.
    void Clear();
    /// Also drops what a derived factory collects.
    virtual void ClearAll() { Clear(); }
    void Terminate() { _subscriptions.clear(); }

protected:
    virtual std::shared_ptr<AbilityResult> CreateEmpty() const { return std::make_shared<AbilityResult>(); }
    std::vector<Subscription> _subscriptions;

private:
    StatModifications _healthsModified, _shieldsModified;
    CachedStatusEffects _modifiedStatusEffects;
};

/// Also collects the changes of ultimate meters; its results are `HybridAbilityResult`s.
class HybridAbilityResultFactory : public AbilityResultFactory {
public:
    explicit HybridAbilityResultFactory(Combat::Hybrid::CombatManager& combatManager);
    void ClearAll() override;

private:
    std::shared_ptr<AbilityResult> CreateEmpty() const override;
    std::vector<Combat::Hybrid::UltimateMeterEventArgs> _ultimateMeterEventArgses;
};

} // namespace Korvane::Client
