/*
 * Plays a battle by the tutorial's script. A behaviour arrives through the subscription made in
 * ExecutionLoop and is either applied at once or turned into a director for the queue;
 * ExecuteNextBehaviour then runs the queue and advances the tutorial. The field _running holds the
 * behaviour in progress, and the coroutines compare it after their waits to learn whether they are
 * still wanted. Health changes in the combat state first, and the figures are matched to it at the
 * end of a behaviour.
 */
#include "client/tutorial/scenes/FtueCombatSceneBase.h"
#include "client/combat/CombatStateExtension.h"
#include "client/combat/characters/CharacterPresentation.h"
#include "client/foundation/scenes/LoadingOverlays.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/screens/UiId.h"
#include "client/presentation/heroes/IconLoaders.h"
#include "client/services/tutorial/FtueService.h"
#include "client/tutorial/directors/FtueLookups.h"
#include "common/container/ServiceLocator.h"

namespace Korvane::Client {
using Combat::CombatantState;

static constexpr double DelayBeforeStartNewTurnDirector = 0.3; // seconds

// ---- start and end

template <class TMode> const FtueStepBehaviour* FtueCombatSceneBase<TMode>::FindCombatFtueBehaviour() const {
    // No current step and a step without such a behaviour both give null, so callers have to
    // check.
    if (const auto* step = services().FtueService.GetCurrentStep())
        for (const auto& behaviour : step->BehaviourList)
            if (behaviour.Type == FtueStepBehaviourType::ForceGoToFtueCombat) return &behaviour;
    return nullptr;
}

template <class TMode> Task<> FtueCombatSceneBase<TMode>::ExecutionLoop() {
    const auto* jump = FindCombatFtueBehaviour();
    _useDefaultCombatants = jump && jump->UseDefaultCombatants;
    _scriptedMarkers.emplace(*_markers);
    _scriptedMarkers->HideAllMarkers();
    _combatScreen->HideBackButton();
    // Subscribed before ResumeTutorial, so that a behaviour offered during that call finds its
    // handler. The loop itself ends at once; from here on the subscription drives the battle.
    _behaviourExecuted = services().FtueService.OnExecuteStepBehaviour.Subscribe(
        [this](const FtueStepBehaviour& behaviour, auto&) { ExecuteNewBehaviour(behaviour); });
    CombatSceneBase::ResumeTutorial();
    co_return;
}

/// There is no scene to return to: the next start of the app begins this battle again.
template <class TMode> void FtueCombatSceneBase<TMode>::OnStartFailed() {
    services().UiService.CreateAndShow(UiId::ConnectionError);
}

template <class TMode> void FtueCombatSceneBase<TMode>::StopScript() {
    // The subscription goes first, so that no new behaviour starts. Clearing _running makes a
    // coroutine that wakes later return before it queues a turn or advances the tutorial.
    _behaviourExecuted.reset();
    _running = nullptr;
    _combatDirectorController.Terminate();
    if (_endedDirector) _endedDirector->EndCoroutines();
}

template <class TMode> void FtueCombatSceneBase<TMode>::Terminate() {
    StopScript();
    CombatSceneBase::Terminate();
}

// ---- behaviours

static void UpdateCombatantHealth(CombatantState& combatant, FixedPoint health) {
    Combat::StatusEffectState cause;
    // SetStat takes a cause, so a status effect is made up with the combatant itself at both ends.
    // It is the same one whether the health rises or falls.
    cause.Initialize("Heal", &combatant, &combatant, 1, {});
    combatant.CurrentStats.SetStat(cause, Model::Stat::Health, health);
}

static void PlayAnimation(CharacterPresentation& presentation, CharacterAnimationType animation) {
    using enum CharacterAnimationType;
    presentation.Show(true);
    switch (animation) {
    case Arrival:
        return presentation.PlayArrival();
    case Run:
        return presentation.PlayRun();
    case Hurt:
    case Death:
        return presentation.PlayHurtAnimation();
    case Victory:
        return presentation.PlayVictoryAnimation();
    case EnterExhaustion:
        return presentation.PlayExhaustionAnimation();
    case ExitExhaustion:
        return presentation.ExitExhaustionAnimation();
    }
}

/// A behaviour that is offered again while it is being shown is not started twice.
template <class TMode> void FtueCombatSceneBase<TMode>::ExecuteNewBehaviour(const FtueStepBehaviour& behaviour) {
    // Behaviours are told apart by address, so the tutorial must keep the same object alive and in
    // place while it runs.
    if (_running == &behaviour || !services().FtueService.IsCurrent(behaviour)) return;
    try {
        // False leaves the advance to others: to the overlay, or to a delayed turn that calls
        // ExecuteNextBehaviour itself.
        if (ExecuteBehaviour(behaviour)) ExecuteNextBehaviour(&behaviour);
    } catch (...) {
        CloseLoadingOverlays(services().UiService); // the first wave may never come to do it
        throw;
    }
}

/// Returns whether the behaviour has been executed and the tutorial should advance.
template <class TMode> bool FtueCombatSceneBase<TMode>::ExecuteBehaviour(const FtueStepBehaviour& behaviour) {
    using enum FtueStepBehaviourType;
    const auto combatant = [&]() -> auto& {
        return GetCombatant(GetDirectorInputs().AllCombatants(), IdOf(behaviour.Character));
    };
    switch (behaviour.Type) {
    case AddCombatDirector:
        return ExecuteCombatDirector(behaviour);
    case AddCard:
    case RemoveCard:
    case MergeCard:
        return ExecuteCardBehaviour(behaviour);
    case SetCombatantHealth:
        // The state has to change along with the figure; were only the figure set,
        // ExecuteNextBehaviour would put the old health back.
        UpdateCombatantHealth(combatant(), behaviour.HealthAmount);
        GetPresentation(combatant()).SetHealth(behaviour.HealthAmount, false);
        return true;
    case ShowCombatantHealthBar:
        GetPresentation(combatant()).SetHealthBar(behaviour.ShowHealthBar);
        return true;
    case PlayCombatantAnimation:
        PlayAnimation(GetPresentation(combatant()), behaviour.Animation);
        return true;
    case HideCharacter:
    case ShowCharacter:
        // HideCharacter gives Show(false, true) and ShowCharacter gives Show(true, false); the
        // health bar follows the character in both cases.
        GetPresentation(combatant()).Show(behaviour.Type == ShowCharacter, behaviour.Type == HideCharacter);
        GetPresentation(combatant()).SetHealthBar(behaviour.Type == ShowCharacter);
        return true;
    case SetTargetOnCharacter:
        PlaceTargetMarker(IdOf(behaviour.Character));
        return true;
    default:
        return false; // it is the overlay's
    }
}

template <class TMode> void FtueCombatSceneBase<TMode>::PlaceTargetMarker(const Guid& characterId) {
    // A default id clears the markers; a hero's id changes nothing, and an unknown one throws.
    if (characterId == Guid()) return _markers->HideAllMarkers();
    if (const auto& target = GetCombatant(GetDirectorInputs().AllCombatants(), characterId); target.IsNpc())
        _markers->Show(MarkerType::SelectedEnemy, GetPresentation(target).GetHeadAnchor());
}

/// Runs the queued directors, then advances the tutorial.
template <class TMode> Task<> FtueCombatSceneBase<TMode>::ExecuteNextBehaviour(const FtueStepBehaviour* finished) {
    _running = finished;
    co_await _combatDirectorController.ExecuteAsync();
    co_await NextFrame(); // the overlay must get this behaviour before the next one
    // During the waits StopScript may have cleared _running or another behaviour may have taken
    // over; advancing then would move the tutorial out of turn.
    if (_running != finished) co_return;
    _running = nullptr;
    // Whatever the directors displayed, each figure that still has a presentation ends at the
    // health in the combat state.
    for (const auto* combatant : GetDirectorInputs().AllCombatants())
        if (const auto* presentation = FindPresentation(*combatant))
            presentation->SetHealth(double(combatant->Health()), true);
    services().FtueService.Advance(*finished);
}

// ---- directors

template <class TFactory> static auto* BlueprintFor(const FtueStepBehaviour& behaviour) {
    return dynamic_cast<const TFactory::BlueprintType*>(behaviour.CombatDirectorBlueprint.get());
}

/// Returns whether a director has been queued. A blueprint of the other mode does nothing.
template <class TMode> bool FtueCombatSceneBase<TMode>::ExecuteCombatDirector(const FtueStepBehaviour& behaviour) {
    if (const auto* turn = BlueprintFor<typename TMode::TurnStarted>(behaviour)) {
        // The turn waits before it queues its director and then calls ExecuteNextBehaviour itself;
        // returning true here would advance the tutorial before the turn had begun.
        Start(StartTurnDelayed(&behaviour, turn));
        return false;
    }
    if (const auto* initialized = BlueprintFor<typename TMode::CombatInitialized>(behaviour))
        SetCombatInitializedDirector(*initialized);
    else if (const auto* wave = BlueprintFor<typename TMode::WaveStarted>(behaviour))
        SetWaveStartedDirector(*wave);
    else if (const auto* ability = BlueprintFor<typename TMode::AbilityExecution>(behaviour))
        SetAbilityExecutionDirector(*ability);
    else if (const auto* ended = BlueprintFor<typename TMode::CombatEnded>(behaviour))
        SetCombatEndedDirector(*ended);
    else
        return false;
    return true;
}

template <class TMode> FtueDirectorInputs FtueCombatSceneBase<TMode>::GetDirectorInputs() {
    return {.Services = services(),
            .EnvironmentPresentation = &*_environment,
            .PresentationTeamsLoader = _teamsLoader.get(),
            .MarkersSubDirector = &*_scriptedMarkers,
            .TaskDelayer = &*_taskDelayer,
            .PlayerCombatants = _playerCombatants,
            .EnemyCombatants = _enemyCombatants,
            .PreviousEnemyCombatants = _previousEnemyCombatants,
            .WaveIndex = state().Dungeon.CurrentWaveIndex,
            .NumWaves = int(state().Dungeon.AllWaves.size())};
}

template <class TMode> void FtueCombatSceneBase<TMode>::SetCombatants(int waveIndex) {
    auto& dungeon = state().Dungeon;
    // A script may name the wave that is already set, as when wave 0 is started after
    // SetCombatInitializedDirector; the heroes and enemies are then kept.
    if (waveIndex == dungeon.CurrentWaveIndex) return;
    // With three waves, 0 to 2 are valid and 3 throws before anything has been changed.
    if (waveIndex < 0 || waveIndex >= std::ssize(dungeon.AllWaves)) throw ArgumentOutOfRangeException("waveIndex");
    if (waveIndex > 0) OnWaveEnd();
    dungeon.CurrentWaveIndex = waveIndex;
    if (!_useDefaultCombatants) _playerCombatants = CombatantsOf(state().Players);
    for (const auto* hero : _playerCombatants)
        ServiceLocator<CharacterAvatarIconLoader>::Service().Load(hero->Character->AssetId);
    // The index has already moved on, so CurrentWave is the new wave. Going from wave 0 to 1
    // leaves wave 0's enemies in _previousEnemyCombatants and puts wave 1's in _enemyCombatants.
    _previousEnemyCombatants = std::exchange(_enemyCombatants, CombatantsOf(dungeon.CurrentWave()->Npcs));
}

template <class TMode>
void FtueCombatSceneBase<TMode>::SetCombatInitializedDirector(
    const TMode::CombatInitialized::BlueprintType& blueprint) {
    // The team lists have to be filled first, because GetDirectorInputs reads them.
    SetCombatants(0);
    _combatDirectorController.QueueDirector(typename TMode::CombatInitialized{blueprint}.Create(GetDirectorInputs()));
}

template <class TMode> void FtueCombatSceneBase<TMode>::SetWaveStartedDirector(const WaveStartedBlueprint& blueprint) {
    SetCombatants(blueprint.CurrentWaveIndex);
    _combatDirectorController.QueueDirector(typename TMode::WaveStarted{blueprint}.Create(GetDirectorInputs()));
}

template <class TMode>
Routine FtueCombatSceneBase<TMode>::StartTurnDelayed(const FtueStepBehaviour* behaviour,
                                                     const TurnStartedBlueprint* blueprint) {
    // Claims the behaviour for the length of the delay, or a repeated offer would queue the turn
    // twice.
    _running = behaviour;
    co_await Seconds{DelayBeforeStartNewTurnDirector};
    if (_running != behaviour) co_return;
    SetTurnStartedDirector(*blueprint);
    ExecuteNextBehaviour(behaviour);
}

template <class TMode> void FtueCombatSceneBase<TMode>::SetTurnStartedDirector(const TurnStartedBlueprint& blueprint) {
    _combatDirectorController.QueueDirector(typename TMode::TurnStarted{blueprint}.Create(GetDirectorInputs()));
}

/// The health changes first, for the result reads from it who survives.
template <class TMode>
void FtueCombatSceneBase<TMode>::SetAbilityExecutionDirector(const AbilityExecutionBlueprint& blueprint) {
    const auto inputs = GetDirectorInputs();
    for (const auto& effect : blueprint.FtueAbilityEffects) {
        // The living are listed anew for each effect, so a target has to be alive when its effect
        // is reached, whatever stat that names; otherwise GetCombatant throws.
        auto& target = GetCombatant(GetAllAlive(inputs.AllCombatants()), IdOf(effect.CharacterTarget));
        if (effect.StatType == Model::Stat::Health) UpdateCombatantHealth(target, effect.CurrentValue);
    }
    _combatDirectorController.QueueDirector(typename TMode::AbilityExecution{blueprint}.Create(inputs));
}

template <class TMode> void FtueCombatSceneBase<TMode>::SetCombatEndedDirector(const CombatEndedBlueprint& blueprint) {
    PublishHeroes(_playerCombatants);
    // Kept besides being queued, so that StopScript can end the director's coroutines.
    _endedDirector = typename TMode::CombatEnded{blueprint}.Create(GetDirectorInputs());
    _combatDirectorController.QueueDirector(_endedDirector);
}

// The member templates are defined in this source, so a further mode needs its own line here or it
// will not link.
template class FtueCombatSceneBase<FtueClassicMode>;
template class FtueCombatSceneBase<FtueHybridMode>;

} // namespace Korvane::Client
