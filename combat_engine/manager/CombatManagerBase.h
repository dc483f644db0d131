#pragma once
#include "combat_engine/manager/CombatEvent.h"
#include "combat_engine/state/CombatState.h"
#include "common/tasks/Task.h"

namespace Korvane::Combat {

class CombatStateFactory;
struct CombatContext;

/// The mode-specific implementation of each step of a battle.
class ICombatController {
public:
    virtual ~ICombatController() = default;
    virtual bool TurnInProcess() const = 0;
    virtual void StartWave() = 0;
    virtual void ExecuteLandingAbility() = 0;
    virtual void StartTurn() = 0;
    virtual bool IsActionNotPossible() const = 0;
    virtual void EndTurn() = 0;
    virtual void OnStatsModified(const StatsModifiedEventArgs& args) = 0;
};

/// Runs one battle and raises its events on the calling thread. The state may outlive the manager.
class CombatManagerBase {
public:
    explicit CombatManagerBase(CombatStateFactory& stateFactory) : _stateFactory(stateFactory) {}
    virtual ~CombatManagerBase();

    CombatEvent<CombatEventArgs> WaveStarted, TurnStarted, TurnCompleted, WaveCompleted, CombatCompleted,
        PlayerTeamDead, StateInitialized, AbilityExecuting, AbilityExecuted;
    CombatEvent<StatsModifiedEventArgs> StatsModified;
    CombatEvent<StatusEffectEventArgs> StatusEffectModified;

    /// Creates the state for a context. Reads game data, so call it on a worker. Can be called only once.
    std::shared_ptr<CombatState> Initialize(const CombatContext& context);
    void Initialize(std::shared_ptr<CombatState> state);
    /// The first form on a worker. The manager must outlive the task.
    Task<std::shared_ptr<CombatState>> InitializeAsync(const CombatContext& context);

    /// Advances until a combatant can act or the battle is over: starts waves and turns, and skips turns in which no
    /// action is possible.
    void EnsureTurnInProcess();
    void StartTurn();
    void StartWave();

protected:
    virtual ICombatController& InitializeController(CombatState& state) = 0;
    virtual void OnStatsModified(const StatsModifiedEventArgs& args) = 0;

    void VerifyInitialized() const;
    /// Raises only the most significant event: battle end, else wave end, else turn end.
    void OnActionCompleted(bool turnCompleted);

private:
    CombatStateFactory& _stateFactory;
    std::shared_ptr<CombatState> _state;
    ICombatController* _controller = nullptr;
    std::mutex _initializing, _startingWave, _startingTurn;
};

} // namespace Korvane::Combat
