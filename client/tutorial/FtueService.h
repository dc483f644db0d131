#pragma once
#include "client/foundation/state/LocalPersistentDataWrapper.h"
#include "client/tutorial/FtueSteps.h"
#include "engine/assets/DiContainerAdapter.h"

namespace Korvane::Client {
using Common::Event;
class IAnalyticsAdapter;
class FtuePresenter;
class ICharacterService;
class IPlayerProfileService;
class ISceneService;
class MapNodeService;

/// The ids of the steps that the player has behind him, in the order in which they were passed.
struct FtueStepsCompleted {
    std::vector<std::string> StepsCompleted;
};
BOOST_DESCRIBE_STRUCT(FtueStepsCompleted, (), (StepsCompleted))

/// Leads a new player through the tutorial. It knows where he is; the overlay and the scripted battles do what the
/// current behaviour says and then move on.
class FtueService {
public:
    FtueService(Engine::IDiContainerAdapter& container, IAnalyticsAdapter& analytics, IPlayerProfileService& profile,
                const ICharacterService& characters, const MapNodeService& nodes, const ISceneService& scenes)
        : _container(container), _analytics(analytics), _profile(profile), _characters(characters), _nodes(nodes),
          _scenes(scenes) {}

    /// Finds the step at which the player goes on. The other services must be ready. Throws an
    /// InvalidOperationException when the steps are missing or one of them has no behaviours.
    void CreateModel();

    // ---- null when the tutorial is over
    const FtueStep* GetCurrentStep() const { return _step < _steps->Steps.size() ? &_steps->Steps[_step] : nullptr; }
    const FtueStepBehaviour* GetCurrentStepBehaviour() const { return _behaviour; }
    const FtueStepBehaviour* GoToNextStepBehaviour();
    /// Remembers the step as done, and passes those that need not be played.
    const FtueStep* GoToNextStep();

    /// A behaviour is to be carried out. The text is what its caller hands on.
    Event<const FtueStepBehaviour&, const std::string&> OnExecuteStepBehaviour;
    /// Carries the current behaviour out if the step's conditions hold; else it waits for a later call. After something
    /// that the player has done it also reports the behaviour that this has ended.
    void TryExecuteBehaviour(const std::string& parameter = "", bool isUserInteraction = false,
                             bool forceExecution = false);

    /// Only while there is a current step. One that the player's level has outgrown is passed, and the result is false.
    bool CheckStepMeetConditions(bool ignoreLocation);
    bool IsFtueDone() const { return !_behaviour; }
    /// Whether the current step belongs to a scripted battle.
    bool IsOnFtueCombat() const;
    /// No step was ever completed.
    bool IsFirstTime() const { return _completed.StepsCompleted.empty(); }
    /// Nothing is carried out any more in this run.
    void LockFtue() { _isLocked = true; }
    /// Begins again from the first step.
    void ResetFtue();
    /// Shows or hides what the tutorial has put over the game.
    void EnableFtuePresenterCanvas(bool enabled);

private:
    bool Holds(const FtueStepCondition& condition) const;
    bool IsAt(const std::string& location) const;
    bool IsSkippable(const FtueStep& step) const;
    void AddStepAsCompleted(const std::string& id);
    const FtueStepBehaviour* FirstBehaviour() const;

    Engine::IDiContainerAdapter& _container;
    IAnalyticsAdapter& _analytics;
    IPlayerProfileService& _profile;
    const ICharacterService& _characters;
    const MapNodeService& _nodes;
    const ISceneService& _scenes;

    std::shared_ptr<const FtueSteps> _steps = std::make_shared<FtueSteps>();
    FtueStepsCompleted _completed;
    std::size_t _step = 0;
    const FtueStepBehaviour *_behaviour = nullptr, *_previous = nullptr;
    Engine::Ref<FtuePresenter> _overlay;
    bool _isLocked = false;
};

} // namespace Korvane::Client
