#pragma once
#include "client/combat/directors/CombatDirectorController.h"
#include "client/combat/scene/CombatSceneBase.h"
#include "client/services/tutorial/FtueSteps.h"
#include "client/tutorial/directors/FtueDirectorFactories.h"
#include "client/tutorial/directors/FtueMarkersSubDirector.h"

namespace Korvane::Client {

/// A battle that the tutorial's script plays in place of the combat engine. It has no turn loop: it executes the
/// behaviours that concern the battle, shows them with the ordinary directors, and advances the tutorial when they have
/// been shown. It never leaves by itself; the script loads the next scene.
///
/// `TMode` names the director factories: `FtueClassicMode` or `FtueHybridMode`.
template <class TMode> class FtueCombatSceneBase : public CombatSceneBase {
public:
    void Terminate() override;
    BOOST_DESCRIBE_CLASS(FtueCombatSceneBase, (CombatSceneBase), (), (), ())

protected:
    using WaveStartedBlueprint = TMode::WaveStarted::BlueprintType;
    using TurnStartedBlueprint = TMode::TurnStarted::BlueprintType;
    using AbilityExecutionBlueprint = TMode::AbilityExecution::BlueprintType;
    using CombatEndedBlueprint = TMode::CombatEnded::BlueprintType;

    // ---- each queues one director
    virtual void SetWaveStartedDirector(const WaveStartedBlueprint& blueprint);
    virtual void SetTurnStartedDirector(const TurnStartedBlueprint& blueprint);
    virtual void SetAbilityExecutionDirector(const AbilityExecutionBlueprint& blueprint);
    virtual void SetCombatEndedDirector(const CombatEndedBlueprint& blueprint);

    /// Returns false if the mode has no cards; the tutorial then stays.
    virtual bool ExecuteCardBehaviour(const FtueStepBehaviour&) { return false; }
    virtual void OnWaveEnd() {}
    virtual FtueDirectorInputs GetDirectorInputs();
    /// Ends what is being shown and stops listening to the tutorial. It may be called twice.
    virtual void StopScript();

    /// The current step's jump to this battle; null if it has none.
    const FtueStepBehaviour* FindCombatFtueBehaviour() const;
    /// Whether the battle has started and has not been stopped.
    bool IsScriptRunning() const { return _behaviourExecuted.has_value(); }

    Combat::CombatantList _playerCombatants, _enemyCombatants;

private:
    Task<> ExecutionLoop() final;
    void ResumeTutorial() final {} // the scene is not ready for it before `ExecutionLoop`
    void OnStartFailed() final;
    bool CanQuit() const final { return false; }
    void StopBattle() final {} // the script goes on behind the loading overlay
    void GoToMain() override {}

    void ExecuteNewBehaviour(const FtueStepBehaviour& behaviour);
    bool ExecuteBehaviour(const FtueStepBehaviour& behaviour);
    Task<> ExecuteNextBehaviour(const FtueStepBehaviour* finished);
    bool ExecuteCombatDirector(const FtueStepBehaviour& behaviour);
    void SetCombatInitializedDirector(const TMode::CombatInitialized::BlueprintType& blueprint);
    Routine StartTurnDelayed(const FtueStepBehaviour* behaviour, const TurnStartedBlueprint* blueprint);
    void SetCombatants(int waveIndex);
    void PlaceTargetMarker(const Guid& characterId);

    std::optional<FtueMarkersSubDirector> _scriptedMarkers;
    CombatDirectorController _combatDirectorController{{}};
    std::shared_ptr<ICombatDirector> _endedDirector; // may keep running after it has left the queue
    Combat::CombatantList _previousEnemyCombatants;
    bool _useDefaultCombatants = false;
    const FtueStepBehaviour* _running = nullptr; // the behaviour that is being shown
    std::optional<Subscription> _behaviourExecuted;
};

extern template class FtueCombatSceneBase<FtueClassicMode>;
extern template class FtueCombatSceneBase<FtueHybridMode>;

} // namespace Korvane::Client
