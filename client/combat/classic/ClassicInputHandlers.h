#pragma once
#include "combat_engine/classic/AiInputStrategy.h"
#include "common/tasks/CancelToken.h"
#include "common/tasks/Task.h"

namespace Korvane::Client {
using namespace Common;
class CombatTargets;
class ITinyMessengerService;

/// Provides the current combatant's action in a Classic battle.
class IClassicInputHandler {
public:
    virtual ~IClassicInputHandler() = default;
    /// A cancelled token ends the wait as `Cancelled`.
    virtual Task<Combat::Classic::CombatAction> GetInputAsync(CancelToken cancellationToken) = 0;
};

/// Returns the AI's action immediately.
class AiClassicInputHandler : public IClassicInputHandler, public CoroutineOwner {
public:
    explicit AiClassicInputHandler(const Combat::CombatState& combatState) : _combatState(combatState) {}
    Task<Combat::Classic::CombatAction> GetInputAsync(CancelToken) override;

protected:
    const Combat::CombatState& _combatState;
    Combat::Classic::AiInputStrategy _aiStrategy;
};

/// Lets the AI play a hero. The player's selection replaces the AI's target on the side that the ability is aimed at,
/// if it can be targeted now.
class PlayerClassicAutoInputHandler : public AiClassicInputHandler {
public:
    PlayerClassicAutoInputHandler(const Combat::CombatState& combatState, CombatTargets& combatTargets)
        : AiClassicInputHandler(combatState), _combatTargets(combatTargets) {}
    void SetMode(Combat::AiBehaviour behaviour) { _aiStrategy.Behaviour = behaviour; }
    Task<Combat::Classic::CombatAction> GetInputAsync(CancelToken) override;

private:
    void TryOverrideTargets(Combat::Classic::CombatAction& action) const;
    CombatTargets& _combatTargets;
};

/// Builds the action for the chosen ability button, with the selected ally and the selected enemy.
class PlayerClassicInputStrategy : public Combat::Classic::IInputStrategy {
public:
    explicit PlayerClassicInputStrategy(CombatTargets& combatTargets) : _combatTargets(combatTargets) {}
    void SetAbilityIndex(int abilityIndex) { _abilityIndex = abilityIndex; }
    /// A side without a selection gets the empty id.
    Combat::Classic::CombatAction Execute(const Combat::CombatState& combatState) override;

private:
    CombatTargets& _combatTargets;
    int _abilityIndex = 0;
};

/// Waits for a click on the button of an ability that is offered.
class PlayerClassicInputHandler : public IClassicInputHandler, public CoroutineOwner {
public:
    PlayerClassicInputHandler(const Combat::CombatState& combatState, CombatTargets& combatTargets,
                              ITinyMessengerService& messenger)
        : _combatState(combatState), _classicInputStrategy(combatTargets), _messenger(messenger) {}
    Task<Combat::Classic::CombatAction> GetInputAsync(CancelToken cancellationToken) override;

private:
    const Combat::CombatState& _combatState;
    PlayerClassicInputStrategy _classicInputStrategy;
    ITinyMessengerService& _messenger;
};

} // namespace Korvane::Client
