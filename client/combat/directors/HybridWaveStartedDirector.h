/*
 * Defines the director that leads into a wave, the signal it fires and the factory that creates it
 * on WaveStarted. The wave's index and environment id are fixed at creation; the services,
 * environment and markers are references that must outlive the director.
 */
#pragma once
#include "client/combat/CombatServices.h"
#include "client/combat/directors/CombatDirectorFactoryBase.h"

namespace Korvane::Client {
class EnvironmentPresentation;
class MarkersSubDirector;

/// A new wave has started.
struct WaveStartedSignal {
    // True for wave index 0, for which the director doesn't change the room.
    bool IsFirstWave = false;
};

/// Moves the heroes to a wave's room. Runs in real time, regardless of the combat speed.
class HybridWaveStartedDirector : public ICombatDirector {
public:
    HybridWaveStartedDirector(const CombatServices& services, EnvironmentPresentation& environment,
                              const MarkersSubDirector& markersSubDirector, const Combat::DungeonState& dungeon);
    Task<> ExecuteAsync() override;

private:
    Task<> ChangeRoom();

    const CombatServices& _services;
    EnvironmentPresentation& _environment;
    const MarkersSubDirector& _markersSubDirector;
    const int _currentWaveIndex;
    // The AssetId of the wave that was current at creation.
    const std::string _environmentId;
};

class HybridWaveStartedDirectorFactory : public CombatDirectorFactoryBase {
public:
    HybridWaveStartedDirectorFactory(Combat::CombatManagerBase& combatManager, const CombatServices& services,
                                     EnvironmentPresentation& environment,
                                     const MarkersSubDirector& markersSubDirector);
};

} // namespace Korvane::Client
