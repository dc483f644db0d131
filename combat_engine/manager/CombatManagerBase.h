#pragma once
#include "combat_engine/manager/CombatEvent.h"
#include "combat_engine/state/CombatState.h"

namespace Korvane::Combat {

class CombatStateFactory;
struct CombatContext;

/// What the rules of a mode do at each step of a battle.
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

/// Runs one battle and reports what happens in it, on the thread that drives it. It must outlive the last call, but not
/// the state.
class CombatManagerBase {
public:
    explicit CombatManagerBase(CombatStateFactory& stateFactory) : _stateFactory(stateFactory) {}
    virtual ~CombatManagerBase();

    CombatEvent<CombatEventArgs> WaveStarted, TurnStarted, TurnCompleted, WaveCompleted, CombatCompleted,
        PlayerTeamDead, StateInitialized, AbilityExecuting, AbilityExecuted;
    CombatEvent<StatsModifiedEventArgs> StatsModified;
    CombatEvent<StatusEffectEventArgs> StatusEffectModified;

    /// Makes the battle of a context. Reads game data, so call it on a worker. A manager serves one battle.
    std::shared_ptr<CombatState> Initialize(const CombatContext& context);
    void Initialize(std::shared_ptr<CombatState> state);

    /// Goes on until somebody can act or the battle is over: starts waves and turns, and ends those turns in which
    /// nobody can do anything.
    void EnsureTurnInProcess();
    void StartTurn();
    void StartWave();

protected:
    virtual ICombatController& InitializeController(CombatState& state) = 0;
    virtual void OnStatsModified(const StatsModifiedEventArgs& args) = 0;

    void VerifyInitialized() const;
    /// Reports the one thing that counts most: the battle's end, the wave's, the turn's.
    void OnActionCompleted(bool turnCompleted);

private:
    CombatStateFactory& _stateFactory;
    std::shared_ptr<CombatState> _state;
    ICombatController* _controller = nullptr;
    std::mutex _initializing, _startingWave, _startingTurn;
};

} // namespace Korvane::Combat
