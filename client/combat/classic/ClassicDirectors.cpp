/*
 * Carries out what a Classic battle shows at the start of a wave, at the start of a turn, while an
 * ability plays and at the end. Factories build the directors and give them the one shared
 * CombatClassicScreen, which a director touches only once it is executed. The turn order changes
 * are instead resolved in the factory's Create, so a turn director carries a finished result with
 * it. The wave and turn overrides do their own work first and then pass control to the base class.
 */
#include "client/combat/classic/ClassicDirectors.h"
#include "client/combat/classic/CombatClassicScreen.h"
#include "client/combat/hud/classic/RoomIndicator.h"
#include "client/combat/hud/turn_order/TurnOrderPresenter.h"
#include "client/combat/targets/MarkersSubDirector.h"
#include "client/foundation/audio/IAudioWrapper.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/screens/UiId.h"
#include "client/foundation/tasks/ITaskDelayer.h"
#include "common/tasks/Waits.h"

namespace Korvane::Client {

// ---- waves

Task<> ClassicWaveStartedDirector::ShowRoomIndicatorAsync(int currentWaveIndex, int numWaves) {
    auto& indicator = _context.Services.UiService.Create<RoomIndicator>(UiId::RoomIndicator);
    // A local of the coroutine lives in its frame, so this object lasts through the delay below
    // and is destroyed when the coroutine ends, also by an exception.
    const UiBaseDisplay shown(_context.Services.UiService, indicator);
    // The index counts from zero: the first of 3 waves arrives as 0 and is passed on as room 1 of
    // 3.
    indicator.SetRoom(currentWaveIndex + 1, numWaves);
    AudioWrapper::Instance().PostEvent("UI_Whoosh");
    co_await RealTimeDelay(std::chrono::seconds(1));
}

void ClassicWaveStartedDirector::SwitchRoom(bool hideHeroes) {
    // The strip is emptied before the base class switches the room, so the old wave's order is
    // gone by then.
    _screen.TurnOrder().Clear();
    WaveStartedDirectorBase::SwitchRoom(hideHeroes);
}

std::shared_ptr<ICombatDirector> ClassicWaveStartedDirectorFactory::Create(WaveStartedDirectorContext context) {
    return std::make_shared<ClassicWaveStartedDirector>(std::move(context), _screen);
}

// ---- turns

ClassicTurnStartedDirector::ClassicTurnStartedDirector(TurnStartedDirectorContext context, CombatClassicScreen& screen,
                                                       const Combat::CombatantState& currentCombatant,
                                                       std::optional<TurnOrderMovementCommands> commands)
    : TurnStartedDirectorBase(std::move(context)), _screen(screen), _currentCombatant(currentCombatant),
      _commands(std::move(commands)) {}

Task<> ClassicTurnStartedDirector::ExecuteAsync() {
    // The marker moves even if the turn will not start, because ShouldStartTurn is not asked here.
    // This method is no coroutine: the marker is set during the call itself, and the caller gets
    // the base class's task.
    _context.MarkersSubDirector.SetActiveCharacterMarker(_currentCombatant);
    return TurnStartedDirectorBase::ExecuteAsync();
}

void ClassicTurnStartedDirector::StartTurn() {
    // Reading an empty optional is undefined behaviour, so this method may run only when
    // ShouldStartTurn has returned true.
    _screen.TurnOrder().Refresh(*_commands);
    // Only a hero's abilities are offered. On an enemy's turn the buttons are hidden, whatever the
    // turn before left on screen.
    _currentCombatant.IsPlayer() ? _screen.SetCombatantInfo(_currentCombatant) : _screen.HideCombatantInfo();
    TurnStartedDirectorBase::StartTurn();
}

// The slot count is read from the strip once, here, so the screen must already have its turn order
// presenter when the factory is built.
ClassicTurnStartedDirectorFactory::ClassicTurnStartedDirectorFactory(Combat::CombatManagerBase& combatManager,
                                                                     const CombatServices& services,
                                                                     MarkersSubDirectorBase& markersSubDirector,
                                                                     ITaskDelayer& taskDelayer,
                                                                     CombatClassicScreen& screen)
    : TurnStartedDirectorFactoryBase(combatManager, services, markersSubDirector, taskDelayer,
                                     std::make_unique<AbilityResultFactory>(combatManager)),
      _screen(screen), _turnOrderMovementController(combatManager, screen.TurnOrder().NumSlots()) {}

std::shared_ptr<ICombatDirector> ClassicTurnStartedDirectorFactory::Create(TurnStartedDirectorContext context,
                                                                           Combat::CombatState& state) {
    auto* current = state.CurrentTurnOrder.CurrentCombatant;
    // The list holds just the combatant whose turn it is, so the other combatants' effects are not
    // cached for this director.
    context.StatusEffects = CacheStatusEffects(Combat::CombatantList{current});
    std::optional<TurnOrderMovementCommands> commands;
    // The flag must be read before the context is moved into the director below. If the combatant
    // is dead or the wave is completed, the movement controller is not asked and the commands stay
    // empty, which makes ShouldStartTurn false.
    if (current->IsAlive() && !context.IsWaveCompleted)
        commands = _turnOrderMovementController.ResolveChanges(state.CurrentTurnOrder);
    return std::make_shared<ClassicTurnStartedDirector>(std::move(context), _screen, *current, std::move(commands));
}

// ---- abilities

Task<> ClassicAbilityExecutionDirector::ExecuteAsync() {
    // With nothing to show, the ability buttons keep their state and SyncAbilityResult is skipped
    // too.
    if (!HasAnythingToShow()) co_return;
    _screen.HideCombatantInfo();
    co_await PlayAbilityAsync();
    // Comes after the awaited playback, so the result is synchronised only when the ability has
    // been played to its end.
    SyncAbilityResult();
}

ClassicAbilityExecutionDirectorFactory::ClassicAbilityExecutionDirectorFactory(
    Combat::CombatManagerBase& combatManager, const CombatServices& services,
    const EnvironmentPresentation& environment, CombatClassicScreen& screen)
    : AbilityExecutionDirectorFactoryBase(combatManager, services, environment,
                                          std::make_unique<AbilityResultFactory>(combatManager)),
      _screen(screen) {}

std::shared_ptr<ICombatDirector>
ClassicAbilityExecutionDirectorFactory::Create(AbilityExecutionDirectorContext context) {
    return std::make_shared<ClassicAbilityExecutionDirector>(std::move(context), _screen);
}

// ---- the end

class HideControlsDirector : public ICombatDirector {
public:
    HideControlsDirector(MarkersSubDirectorBase& markers, CombatClassicScreen& screen)
        : _markers(markers), _screen(screen) {}
    Task<> ExecuteAsync() override {
        _markers.HideAllMarkers();
        _screen.HideControls();
        // Makes this a coroutine, although it waits for nothing: both calls are complete before
        // the task finishes.
        co_return;
    }

private:
    MarkersSubDirectorBase& _markers;
    CombatClassicScreen& _screen;
};

HideControlsDirectorFactory::HideControlsDirectorFactory(Combat::CombatManagerBase& combatManager,
                                                         MarkersSubDirectorBase& markersSubDirector,
                                                         CombatClassicScreen& screen) {
    // Victory and defeat get the same handler. It only builds the director and passes it on;
    // markers and controls stay as they are until that director is executed. The captured
    // references must stay valid for as long as the events can fire.
    for (auto* ended : {&combatManager.CombatCompleted, &combatManager.PlayerTeamDead})
        Listen(*ended, [this, &markersSubDirector, &screen](auto&) {
            DirectorCreated(std::make_shared<HideControlsDirector>(markersSubDirector, screen));
        });
}

} // namespace Korvane::Client
