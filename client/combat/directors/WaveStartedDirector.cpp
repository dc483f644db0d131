#include "client/combat/directors/WaveStartedDirector.h"
#include "client/combat/CombatService.h"
#include "client/combat/CombatStateExtension.h"
#include "client/combat/characters/CharacterPresentation.h"
#include "client/combat/characters/CombatPresentationTeamsLoader.h"
#include "client/combat/scene/EnvironmentPresentation.h"
#include "client/combat/targets/MarkersSubDirector.h"
#include "client/foundation/scenes/LoadingOverlays.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/screens/UiId.h"
#include "client/presentation/cameras/CameraMessages.h"
#include "client/presentation/triggers/AnimationMessages.h"
#include "common/errors/Finally.h"
#include "common/events/SignalBus.h"
#include "common/tasks/Waits.h"
#include "model/map/Dungeon.h"

namespace Korvane::Client {
using namespace std::chrono_literals;

static constexpr auto DelayToRun = 1s;
static constexpr auto DelayToShowTransition = 500ms;
static constexpr auto WaitTransitionTime = 1s;
static constexpr auto WaitTransitionOutTime = 2s;

WaveStartedDirectorBase::WaveStartedDirectorBase(WaveStartedDirectorContext context)
    : _context(std::move(context)), _livingHeroes(GetAllAlive(_context.PlayerCombatants)) {}

Task<> WaveStartedDirectorBase::ExecuteAsync() {
    const bool isFirstWave = _context.CurrentWaveIndex == 0;
    _context.Services.SignalBus.Fire(WaveStartedSignal{isFirstWave});
    if (isFirstWave)
        EnterFirstRoom();
    else
        co_await RunToNextRoom();
    co_await RealTimeDelay(WaitTransitionOutTime);
    co_await ShowRoomIndicatorAsync(_context.CurrentWaveIndex, _context.NumWaves);
}

void WaveStartedDirectorBase::EnterFirstRoom() {
    const Finally liftOverlay([&ui = _context.Services.UiService] { CloseLoadingOverlays(ui); });
    SwitchRoom(_context.HideHeroes);
}

Task<> WaveStartedDirectorBase::RunToNextRoom() {
    for (const auto* hero : _livingHeroes) GetPresentation(*hero).PlayVictoryAnimation();
    co_await RealTimeDelay(DelayToRun);
    for (const auto* enemy : _context.PreviousEnemyCombatants) GetPresentation(*enemy).HideHealthBar();
    for (const auto* hero : _context.PlayerCombatants) {
        auto& presentation = GetPresentation(*hero);
        presentation.HideHealthBar();
        std::ranges::count(_livingHeroes, hero) ? presentation.PlayRun() : presentation.DisableCharacter();
    }
    _context.EnvironmentPresentation.RunPlayerSpawnPoints();
    co_await RealTimeDelay(DelayToShowTransition);
    const UiBaseDisplay transition(UiId::WaveTransitionOverlay);
    co_await RealTimeDelay(WaitTransitionTime);
    _context.MarkerSubDirector.HideAllMarkers();
    SwitchRoom(_context.HideHeroes);
}

void WaveStartedDirectorBase::SwitchRoom(bool hideHeroes) {
    for (const auto* enemy : _context.PreviousEnemyCombatants) GetPresentation(*enemy).Terminate();
    _context.EnvironmentPresentation.SetRoom(_context.EnvironmentId);
    _context.CombatPresentationTeamsLoader.LoadEnemies(_context.EnemyCombatants);
    const float introSeconds = std::chrono::duration<float>(WaitTransitionOutTime).count();
    PublishFromAnimation(TriggerCameraEventMessage(CameraEventType::CameraIntroTrigger, introSeconds));
    for (const auto* hero : _livingHeroes) {
        auto& presentation = GetPresentation(*hero);
        if (hideHeroes) {
            presentation.Show(false);
            presentation.HideHealthBar();
        } else {
            presentation.PlayArrival();
        }
    }
}

Task<> HybridWaveStartedDirector::ShowRoomIndicatorAsync(int currentWaveIndex, int) {
    _context.Services.CombatService.SetCurrentWave(currentWaveIndex);
    co_return;
}

// ---- factory

/// Whether the engine is about to execute a landing ability.
static bool WillLand(const Combat::CombatState& state) {
    const auto* leader = state.CurrentTurnOrder.CurrentCombatant;
    return leader && leader->LandingAbility && leader->LandingAbility->IsReady();
}

WaveStartedDirectorFactoryBase::WaveStartedDirectorFactoryBase(Combat::CombatManagerBase& combatManager,
                                                               const CombatServices& services,
                                                               EnvironmentPresentation& environment,
                                                               CombatPresentationTeamsLoaderBase& teamsLoader,
                                                               MarkersSubDirectorBase& markersSubDirector) {
    Listen(combatManager.WaveStarted,
           [this, &services, &environment, &teamsLoader, &markersSubDirector](Combat::CombatState& state) {
               auto& waves = state.Dungeon.AllWaves;
               const int index = state.Dungeon.CurrentWaveIndex;
               DirectorCreated(Create({
                   .Services = services,
                   .EnvironmentPresentation = environment,
                   .CombatPresentationTeamsLoader = teamsLoader,
                   .MarkerSubDirector = markersSubDirector,
                   .CurrentWaveIndex = index,
                   .NumWaves = int(waves.size()),
                   .PlayerCombatants = CombatantsOf(state.Players),
                   .EnemyCombatants = CombatantsOf(waves[index].Npcs),
                   .PreviousEnemyCombatants = index > 0 ? CombatantsOf(waves[index - 1].Npcs) : Combat::CombatantList(),
                   .EnvironmentId = waves[index].Wave->AssetId,
                   .HideHeroes = WillLand(state),
               }));
           });
}

} // namespace Korvane::Client
