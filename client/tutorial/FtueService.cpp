/*
 * Keeps the player's place in the tutorial, as an index into the steps and a pointer to the
 * current behaviour, and saves the ids of the steps passed. `CreateModel` must run first, as it
 * loads the steps and finds that place. `TryExecuteBehaviour` then checks the step's conditions
 * and raises the event, and `GoToNextStepBehaviour` moves on, through `GoToNextStep` at the end of
 * a step. Checking a condition is not always a pure question: a level limit that the player has
 * outgrown moves him on.
 */
#include "client/tutorial/FtueService.h"
#include "client/foundation/log/ILog.h"
#include "client/foundation/scenes/ISceneService.h"
#include "client/heroes/profile/IPlayerProfileService.h"
#include "client/heroes/roster/ICharacterService.h"
#include "client/map/nodes/MapNodeService.h"
#include "client/platform/analytics/Events.h"
#include "client/platform/analytics/IAnalyticsAdapter.h"
#include "common/conversions/ConvertTo.h"
#include "engine/assets/Resources.h"
#include "engine/device/Device.h"

namespace Korvane::Client {

static constexpr const char *FileName = "Ftue_Steps_Done", *OverlayPath = "FTUE/Prefabs/FtuePresenter";

void FtueService::CreateModel() {
    try {
        _completed = LocalPersistentDataWrapper().Load<FtueStepsCompleted>(FileName);
    } catch (const Exception&) {
        _completed = {}; // a new player
    }
    _steps = Engine::Resources::Load<const FtueSteps>("Ftue/FtueSteps");
    if (!_steps) throw InvalidOperationException("The tutorial's steps are missing.");
    const auto& done = _completed.StepsCompleted;
    // Stops at the first step that is neither done nor skippable. With A done, B skippable and C
    // open, `_step` becomes 2. If none is left, it equals the number of steps and the tutorial is
    // over.
    for (_step = 0; const auto* step = GetCurrentStep(); ++_step)
        if (std::ranges::find(done, step->Id) == done.end() && !IsSkippable(*step)) break;
    SetCurrentBehaviour(GetCurrentStep() ? &GetCurrentStep()->BehaviourList.at(0) : nullptr);
    // `SetCurrentBehaviour` has just stored the old behaviour here; cleared, so that nothing from
    // before the load is reported as ended.
    _previous = nullptr;
}

const FtueStep* FtueService::GoToNextStep() {
    // Passes the current step and then each skippable one after it, and records them all: from A
    // with B skippable, both are saved and C is returned. `_behaviour` is left alone;
    // `GoToNextStepBehaviour` moves it.
    do {
        const auto* passed = GetCurrentStep();
        if (!passed) return nullptr;
        ++_step;
        AddStepAsCompleted(passed->Id);
    } while (GetCurrentStep() && IsSkippable(*GetCurrentStep()));
    if (!GetCurrentStep() && _overlay) _overlay->Destroy();
    return GetCurrentStep();
}

void FtueService::AddStepAsCompleted(const std::string& id) {
    auto& done = _completed.StepsCompleted;
    // An id is stored once, and the list is saved on each addition, so progress survives if the
    // game ends at any point.
    if (std::ranges::find(done, id) != done.end()) return;
    Log::Instance().Info("Setting Ftue step " + id + " as completed!");
    done.push_back(id);
    LocalPersistentDataWrapper().Save(FileName, _completed);
}

const FtueStepBehaviour* FtueService::GoToNextStepBehaviour() {
    const auto* step = GetCurrentStep();
    if (step && _behaviour == &step->BehaviourList.back()) step = GoToNextStep();
    const FtueStepBehaviour* next = nullptr;
    if (step) {
        const auto* first = step->BehaviourList.data();
        const auto* end = first + step->BehaviourList.size();
        // After a change of step, `_behaviour` still points into the old step's list, so the new
        // step begins at its first behaviour. Within a list of three, index 1 leads to index 2,
        // and index 2 leads to the next step.
        const bool isWithin = _behaviour >= first && _behaviour < end;
        next = isWithin ? _behaviour + 1 : first;
    }
    SetCurrentBehaviour(next);
    return _behaviour;
}

void FtueService::SetCurrentBehaviour(const FtueStepBehaviour* behaviour) {
    _previous = std::exchange(_behaviour, behaviour);
}

void FtueService::TryExecuteBehaviour(const std::string& parameter, bool isUserInteraction, bool forceExecution) {
    // Forcing skips only the conditions, not the lock or the end of the tutorial. `_behaviour` is
    // tested before the conditions, which need a current step.
    if (_isLocked || !_behaviour || (!forceExecution && !CheckStepMeetConditions(false))) return;
    // The overlay is made on first need and before the event is raised, because it is the overlay
    // that listens for it.
    if (!_overlay)
        if (const auto overlay = Engine::Resources::Load<Engine::SceneObject>(OverlayPath))
            _overlay = _container.InstantiateTemplateForComponent<Engine::Component>(*overlay).object();
    // The caller has already moved on, so the behaviour that the player's action ended is
    // `_previous`. One without a description is not reported.
    if (isUserInteraction && _previous && !_previous->FtueStepBehaviourAnalyticsDescription.empty()) {
        TutorialStepEvent done{_previous->FtueStepBehaviourAnalyticsIndex,
                               _previous->FtueStepBehaviourAnalyticsDescription, Engine::Device::Get().version};
        if (const auto* step = GetCurrentStep()) done.Category = step->Id;
        _analytics.LogEvent(done);
    }
    ExecuteStepBehaviour(*_behaviour, parameter);
}

bool FtueService::CheckStepMeetConditions(bool ignoreLocation) {
    const auto conditions = GetCurrentStep()->ConditionList; // one of them may pass the step
    return std::ranges::all_of(conditions, [&](const auto& condition) {
        return (ignoreLocation && condition.Condition == FtueCondition::Location) || Holds(condition);
    });
}

// An empty list must be ruled out explicitly, since `all_of` is true for it and every step without
// skip conditions would be passed.
bool FtueService::IsSkippable(const FtueStep& step) {
    return !step.SkipConditionList.empty() &&
           std::ranges::all_of(step.SkipConditionList, [&](const auto& condition) { return Holds(condition); });
}

bool FtueService::Holds(const FtueStepCondition& condition) {
    const auto& player = _profile.Model().PlayerProfile.Value();
    // Without a player the level counts as 0. A value that is not a number leaves `limit` empty,
    // and both level conditions then fail.
    const int level = player ? player->Level : 0;
    const auto limit = TryConvertTo<int>(condition.Value);
    switch (condition.Condition) {
    case FtueCondition::Location:
        return IsAt(condition.Value);
    case FtueCondition::MinLevel:
        return limit && level >= *limit;
    case FtueCondition::MaxLevel:
        // With a limit of 5 and level 6 the step is passed and the result is still false, so the
        // caller does not execute the old step. During the first `CreateModel` there is no
        // behaviour yet, and the condition only answers.
        if (limit && level > *limit && _behaviour) { // the player has outgrown the step
            GoToNextStep();
            GoToNextStepBehaviour();
        }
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

bool FtueService::IsAt(const std::string& location) const {
    // Indexed by the value of `Locations`, so the order must match that enum. Entries 3 and 4 name
    // the same scene, so this test cannot tell those two locations apart.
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
    const auto names = [&](Locations location) {
        return step && std::ranges::any_of(step->ConditionList, [&](const auto& condition) {
                   return condition.Condition == FtueCondition::Location && condition.Value == NameOf(location);
               });
    };
    // Goes by the names in the step's conditions, not by the loaded scene. `FtueRealHybridCombat`
    // rules a scripted battle out even if another location is named too.
    return !names(Locations::FtueRealHybridCombat) &&
           (names(Locations::FtueHybridCombat) || names(Locations::FtueClassicCombat));
}

void FtueService::ResetFtue() {
    LocalPersistentDataWrapper().Erase(FileName);
    _completed = {};
    // Starts at the very first step without testing whether it is skippable, unlike `CreateModel`.
    // The loaded steps are kept, and so is a lock.
    _step = 0;
    SetCurrentBehaviour(GetCurrentStep() ? &GetCurrentStep()->BehaviourList.at(0) : nullptr);
}

} // namespace Korvane::Client
