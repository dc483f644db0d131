#pragma once
#include "client/combat/CombatServices.h"
#include "client/combat/directors/CombatDirectorFactoryBase.h"
#include "client/combat/results/AbilityResultFactory.h"
#include <map>

namespace Korvane::Client {
class EnvironmentPresentation;
class LandingAbilitySubDirector;
struct TriggerMultipleDamageOnTargetMessage;

struct AbilityExecutionDirectorContext {
    const CombatServices& Services;
    const EnvironmentPresentation& Environment;
    std::shared_ptr<const Model::Ability> Ability;
    std::shared_ptr<Client::AbilityResult> AbilityResult;                         // with its combatants set
    std::shared_ptr<Client::LandingAbilitySubDirector> LandingAbilitySubDirector; // only for a landing ability
    StatusEffectsSnapshot AllStatusEffects; // after the ability; left empty, no other icon or card lock is touched
    int WaveIndex = 0;
};

/// Shows one executed ability: plays the attacker's timeline, and applies each change of health or shield when the
/// timeline's damage trigger comes. What is left at its end is applied then.
class AbilityExecutionDirectorBase : public ICombatDirector {
public:
    explicit AbilityExecutionDirectorBase(AbilityExecutionDirectorContext context);
    void Terminate() override;

protected:
    /// False if the ability changed nothing. A landing is always shown, for it brings in the heroes.
    bool HasAnythingToShow() const;
    /// Plays the timeline and shows the status effects. Call `SyncAbilityResult` afterwards.
    Task<> PlayAbilityAsync();
    virtual void ApplyStatusEffects();
    /// Applies the changes that no trigger has applied, with a warning.
    void SyncAbilityResult();
    Client::AbilityResult& result() const { return *_context.AbilityResult; }

    const AbilityExecutionDirectorContext _context;

private:
    struct Changes {
        StatModifications health, shield;
    };
    Task<> PlayLandingAsync();
    int GetAbilityIndex() const;
    Changes GetChangesForTarget(int targetIndex) const;
    void ApplyHealthModificationsToTarget(const StatModifications& changes);
    void ApplyMultipleHealthModificationsToTarget(const StatModifications& changes, int numberOfTimes,
                                                  int currentNumber);
    void ApplyShieldToTarget(const StatModifications& changes);
    void OnTriggerDamageOnTarget(int targetIndex);
    void OnTriggerMultipleDamageOnTarget(const TriggerMultipleDamageOnTargetMessage& message);

    std::vector<Subscription> _damageTriggers;
    /// What the bars show. The timeline may show a fighter's changes in another order than the battle made them, so
    /// each adds its difference to this.
    std::map<const Combat::CombatantState*, FixedPoint> _shownHealth, _shownShield;
};

class AbilityExecutionDirectorFactoryBase : public CombatDirectorFactoryBase {
public:
    AbilityExecutionDirectorFactoryBase(Combat::CombatManagerBase& combatManager, const CombatServices& services,
                                        const EnvironmentPresentation& environment,
                                        std::unique_ptr<AbilityResultFactory> resultFactory);
    void Terminate() override;

protected:
    virtual std::shared_ptr<ICombatDirector> Create(AbilityExecutionDirectorContext context) = 0;

private:
    const std::unique_ptr<AbilityResultFactory> _resultFactory;
};

} // namespace Korvane::Client
