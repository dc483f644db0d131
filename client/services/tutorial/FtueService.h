#pragma once
#include "client/foundation/state/LocalPersistentDataWrapper.h"
#include "client/services/tutorial/FtueSteps.h"
#include "engine/assets/DiContainerAdapter.h"

namespace Korvane::Client {
using Common::Event;
class IAnalyticsAdapter;
class FeatureGateService;
class FtueOverlay;
class ICharacterService;
class IPlayerProfileService;
class ISceneService;
class MapNodeService;

/// The ids of the completed steps, in order of completion.
struct FtueStepsCompleted {
    static constexpr const char* FileName = "Ftue_Steps_Done";
    std::vector<std::string> StepsCompleted;
};
BOOST_DESCRIBE_STRUCT(FtueStepsCompleted, (), (StepsCompleted))

/// Tracks the player's position in the tutorial. The overlay and the scripted battles execute the current behaviour and
/// then advance it.
class FtueService {
public:
    FtueService(Engine::IDiContainerAdapter& container, IAnalyticsAdapter& analytics, IPlayerProfileService& profile,
                const ICharacterService& characters, const MapNodeService& nodes, const ISceneService& scenes,
                FeatureGateService& gates)
        : _container(container), _analytics(analytics), _profile(profile), _characters(characters), _nodes(nodes),
          _scenes(scenes), _gates(gates) {}

    /// Finds the step at which to resume. The other services must be ready. Throws an InvalidOperationException when
    /// the steps are missing or one of them has no behaviours.
    void CreateModel();

    // ---- null when the tutorial is over
    const FtueStep* GetCurrentStep() const { return _step < _steps->Steps.size() ? &_steps->Steps[_step] : nullptr; }
    const FtueStepBehaviour* GetCurrentStepBehaviour() const { return _behaviour; }
    const FtueStepBehaviour* GoToNextStepBehaviour();
    /// Saves the step as completed and skips the following steps that are completed already, whose skip conditions
    /// hold, or whose feature is closed.
    const FtueStep* GoToNextStep();

    /// The behaviour that was current before the last move; null before the first move of this run.
    const FtueStepBehaviour* GetPreviousStepBehaviour() const { return _previous; }
    bool IsCurrent(const FtueStepBehaviour& behaviour) const { return _behaviour == &behaviour; }
    /// Whether the current behaviour has been executed, and the overlay that executed it is still there.
    bool IsCurrentBehaviourRunning() const;
    /// Ends a behaviour: moves on and executes the next one. Does nothing if the tutorial has moved on already.
    void Advance(const FtueStepBehaviour& finished, bool isUserInteraction = false);

    /// Raised to execute a behaviour. The string is the parameter of `TryExecuteBehaviour`.
    Event<const FtueStepBehaviour&, const std::string&> OnExecuteStepBehaviour;
    /// Executes the current behaviour if the step's conditions hold; otherwise a later call must retry. After a user
    /// interaction it also logs the previous behaviour to analytics, unless that has ended the tutorial.
    void TryExecuteBehaviour(const std::string& parameter = "", bool isUserInteraction = false,
                             bool forceExecution = false);

    /// Requires a current step. If the player is above the step's maximum level, skips the step and returns false.
    bool CheckStepMeetConditions(bool ignoreLocation);
    bool IsFtueDone() const { return !_behaviour; }
    /// Whether the current step belongs to a scripted battle.
    bool IsOnFtueCombat() const;
    /// No step was ever completed.
    bool IsFirstTime() const { return _completed.StepsCompleted.empty(); }
    /// Disables the tutorial for the rest of this run.
    void LockFtue() { _isLocked = true; }
    /// Begins again from the first step.
    void ResetFtue();
    /// Shows or hides the tutorial overlay.
    void EnableFtuePresenterCanvas(bool enabled);

private:
    bool IsConditionMet(const FtueStepCondition& condition) const;
    bool IsAtLocation(const std::string& location) const;
    bool IsSkippable(const FtueStep& step) const;
    bool IsPending(const FtueStep& step) const { return !IsCompleted(step.Id) && !IsSkippable(step); }
    bool IsCompleted(const std::string& id) const;
    void AddStepAsCompleted(const std::string& id);
    const FtueStepBehaviour* FirstBehaviour() const;
    bool HasOverlay() const;

    Engine::IDiContainerAdapter& _container;
    IAnalyticsAdapter& _analytics;
    IPlayerProfileService& _profile;
    const ICharacterService& _characters;
    const MapNodeService& _nodes;
    const ISceneService& _scenes;
    FeatureGateService& _gates;

    std::shared_ptr<const FtueSteps> _steps = std::make_shared<FtueSteps>();
    FtueStepsCompleted _completed;
    std::size_t _step = 0;
    const FtueStepBehaviour *_behaviour = nullptr, *_previous = nullptr;
    const FtueStepBehaviour* _executed = nullptr; // by the present overlay
    Engine::Ref<FtueOverlay> _overlay;
    bool _isLocked = false;
};

} // namespace Korvane::Client
