/*
 * Plays the passage to a wave: it fires a signal, changes the room unless this is the first wave,
 * pauses, and reports the wave's index to the combat service. The factory builds the director on
 * WaveStarted. The index and the room's id are copied at that moment, since the state may have
 * moved on by the time the director runs.
 */
#include "client/combat/directors/HybridWaveStartedDirector.h"
#include "client/combat/CombatService.h"
#include "client/combat/environment/EnvironmentPresentation.h"
#include "client/combat/targets/MarkersSubDirector.h"
#include "client/foundation/screens/IUiService.h"
#include "common/events/SignalBus.h"
#include "common/tasks/Waits.h"
#include "model/map/Dungeon.h"

namespace Korvane::Client {
using namespace std::chrono_literals;

HybridWaveStartedDirector::HybridWaveStartedDirector(const CombatServices& services,
                                                     EnvironmentPresentation& environment,
                                                     const MarkersSubDirector& markersSubDirector,
                                                     const Combat::DungeonState& dungeon)
    : _services(services), _environment(environment), _markersSubDirector(markersSubDirector),
      _currentWaveIndex(dungeon.CurrentWaveIndex), _environmentId(dungeon.CurrentWave()->Wave->AssetId) {}

Task<> HybridWaveStartedDirector::ExecuteAsync() {
    const bool isFirstWave = _currentWaveIndex == 0;
    // Fired before any delay, so the signal precedes the room change.
    _services.SignalBus.Fire(WaveStartedSignal{isFirstWave});
    if (!isFirstWave) co_await ChangeRoom(); // the first room is set at battle start
    // The service gets the index last: after 2 s for the first wave, and after about 4.5 s for
    // later ones, as ChangeRoom adds 1 s, 0.5 s and 1 s.
    co_await Delay(2s);
    _services.CombatService.SetCurrentWave(_currentWaveIndex);
}

Task<> HybridWaveStartedDirector::ChangeRoom() {
    co_await Delay(1s);
    _environment.RunPlayerSpawnPoints();
    co_await Delay(500ms);
    // Lives to the end of the coroutine, so it still exists while the markers are hidden and the
    // room is replaced.
    const UiBaseDisplay transition(UiId::WaveTransitionOverlay);
    co_await Delay(1s);
    _markersSubDirector.HideAllMarkers();
    _environment.SetRoom(_environmentId);
}

HybridWaveStartedDirectorFactory::HybridWaveStartedDirectorFactory(Combat::CombatManagerBase& combatManager,
                                                                   const CombatServices& services,
                                                                   EnvironmentPresentation& environment,
                                                                   const MarkersSubDirector& markersSubDirector) {
    Listen(combatManager.WaveStarted, [this, &services, &environment, &markersSubDirector](auto& combatState) {
        DirectorCreated(std::make_shared<HybridWaveStartedDirector>(services, environment, markersSubDirector,
                                                                    combatState.Dungeon));
    });
}

} // namespace Korvane::Client
