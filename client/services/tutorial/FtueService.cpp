#include "client/services/tutorial/FtueService.h"
#include "client/foundation/log/ILog.h"
#include "client/foundation/scenes/ISceneService.h"
#include "client/platform/analytics/IAnalyticsAdapter.h"
#include "client/services/gates/FeatureGateService.h"
#include "client/services/nodes/MapNodeService.h"
#include "client/services/profile/IPlayerProfileService.h"
#include "client/services/roster/ICharacterService.h"
#include "client/services/tutorial/FtueOverlay.h"
#include "client/services/tutorial/TutorialStepEvent.h"
#include "common/conversions/ConvertTo.h"
#include "engine/assets/Resources.h"
#include "engine/device/Device.h"

namespace Korvane::Client {

static constexpr const char *FileName = FtueStepsCompleted::FileName, *OverlayPath = "FTUE/Prefabs/FtuePresenter";

void FtueService::CreateModel() {
    _completed = LocalPersistentDataWrapper().TryLoad<FtueStepsCompleted>(FileName).value_or(FtueStepsCompleted());
    _steps = Engine::Resources::Load<const FtueSteps>("Ftue/FtueSteps");
    if (!_steps) throw InvalidOperationException("The tutorial's steps are missing.");
    for (const auto& step : _steps->Steps)
        if (step.BehaviourList.empty())
            throw InvalidOperationException("The tutorial's step \"" + step.Id + "\" has no behaviours.");
    const auto isPending = [this](const FtueStep& step) { return IsPending(step); };
    _step = std::ranges::find_if(_steps->Steps, isPending) - _steps->Steps.begin();
    _behaviour = FirstBehaviour();
    _previous = _executed = nullptr;
}

// ---- from step to step

const FtueStep* FtueService::GoToNextStep() {
    while (const auto* passed = GetCurrentStep()) {
        ++_step;
        if (!GetCurrentStep() && _overlay) std::exchange(_overlay, nullptr)->Dispose();
        AddStepAsCompleted(passed->Id);
        if (!GetCurrentStep() || IsPending(*GetCurrentStep())) break;
    }
    return GetCurrentStep();
}

bool FtueService::IsCompleted(const std::string& id) const {
    const auto& done = _completed.StepsCompleted;
    return std::ranges::find(done, id) != done.end();
}

void FtueService::AddStepAsCompleted(const std::string& id) {
    if (IsCompleted(id)) return;
    Log::Instance().Info("Setting Ftue step " + id + " as completed!");
    _completed.StepsCompleted.push_back(id);
    LocalPersistentDataWrapper().Save(FileName, _completed);
}

const FtueStepBehaviour* FtueService::FirstBehaviour() const {
    const auto* step = GetCurrentStep();
    return step ? &step->BehaviourList.front() : nullptr;
}

const FtueStepBehaviour* FtueService::GoToNextStepBehaviour() {
    const auto* step = GetCurrentStep();
    if (step && _behaviour == &step->BehaviourList.back()) step = GoToNextStep();
    const auto isCurrent = [this](const auto& each) { return &each == _behaviour; };
    const bool isInside = step && std::ranges::any_of(step->BehaviourList, isCurrent);
    _previous = std::exchange(_behaviour, isInside ? _behaviour + 1 : FirstBehaviour());
    return _behaviour;
}

void FtueService::Advance(const FtueStepBehaviour& finished, bool isUserInteraction) {
    if (!IsCurrent(finished)) return;
    GoToNextStepBehaviour();
    TryExecuteBehaviour("", isUserInteraction);
}

void FtueService::ResetFtue() {
    LocalPersistentDataWrapper().Erase(FileName);
    _completed = {};
    _step = 0;
    _executed = nullptr;
    _behaviour = FirstBehaviour();
}

// ---- execution

void FtueService::TryExecuteBehaviour(const std::string& parameter, bool isUserInteraction, bool forceExecution) {
    if (_isLocked || IsFtueDone() || (!forceExecution && !CheckStepMeetConditions(false))) return;
    if (!HasOverlay()) _overlay = _container.InstantiateTemplateResourceForComponent<FtueOverlay>(OverlayPath);
    if (isUserInteraction && _previous && !_previous->FtueStepBehaviourAnalyticsDescription.empty())
        _analytics.LogEvent(TutorialStepEvent{_previous->FtueStepBehaviourAnalyticsIndex,
                                              _previous->FtueStepBehaviourAnalyticsDescription,
                                              Engine::Device::Get().version, GetCurrentStep()->Id});
    _executed = _behaviour;
    OnExecuteStepBehaviour(*_behaviour, parameter);
}

bool FtueService::HasOverlay() const { return _overlay && !_overlay->object().destroyed(); }

bool FtueService::IsCurrentBehaviourRunning() const { return _behaviour && _executed == _behaviour && HasOverlay(); }

void FtueService::EnableFtuePresenterCanvas(bool enabled) {
    if (_overlay) _overlay->SetVisible(enabled);
}

// ---- conditions

bool FtueService::CheckStepMeetConditions(bool ignoreLocation) {
    for (const auto& condition : GetCurrentStep()->ConditionList) {
        if ((ignoreLocation && condition.Condition == FtueCondition::Location) || IsConditionMet(condition)) continue;
        if (condition.Condition == FtueCondition::MaxLevel && TryConvertTo<int>(condition.Value)) { // level too high
            GoToNextStep();
            GoToNextStepBehaviour();
        }
        return false;
    }
    return true;
}

bool FtueService::IsSkippable(const FtueStep& step) const {
    if (const auto* gate = _gates.Get(step.FeatureGate); gate && gate->State != FeatureGateState::Unlocked) return true;
    return !step.SkipConditionList.empty() &&
           std::ranges::all_of(step.SkipConditionList,
                               [this](const auto& condition) { return IsConditionMet(condition); });
}

bool FtueService::IsConditionMet(const FtueStepCondition& condition) const {
    const auto& player = _profile.Model().PlayerProfile.Value();
    const int level = player ? player->Level : 0;
    const auto limit = TryConvertTo<int>(condition.Value);
    switch (condition.Condition) {
    case FtueCondition::Location:
        return IsAtLocation(condition.Value);
    case FtueCondition::MinLevel:
        return limit && level >= *limit;
    case FtueCondition::MaxLevel:
        return limit && level <= *limit;
    case FtueCondition::FirstTimeInGame:
        return IsFirstTime();
    case FtueCondition::DungeonPlayed:
        return _nodes.Get(condition.Value)->Resolved != nullptr;
    case FtueCondition::HeroUnlocked: {
        const auto hero = _characters.GetByCharacterId(AsGuid(condition.Value));
        if (!hero) Log::Instance().Error("Character with GUID " + condition.Value + " not found!");
        return hero && hero->IsUnlocked();
    }
    }
    return false;
}

bool FtueService::IsAtLocation(const std::string& location) const {
    static constexpr const char* Scenes[] = {SceneNames::Main,
                                             SceneNames::GetCorrectCombatScene(),
                                             SceneNames::FtueClassicCombat,
                                             SceneNames::FtueHybridCombat,
                                             SceneNames::FtueHybridCombat,
                                             SceneNames::FtueLabyrinth};
    const auto known = EnumFromName<Locations>(location);
    return known && _scenes.IsSceneLoaded(Scenes[int(*known)]);
}

bool FtueService::IsOnFtueCombat() const {
    const auto* step = GetCurrentStep();
    return step && !step->IsAt(Locations::FtueRealHybridCombat) &&
           (step->IsAt(Locations::FtueHybridCombat) || step->IsAt(Locations::FtueClassicCombat));
}

} // namespace Korvane::Client
