#pragma once
#include "client/combat/CombatServices.h"
#include "client/combat/directors/CombatDirectorFactoryBase.h"

namespace Korvane::Client {
class CombatPresentationTeamsLoaderBase;
class EnvironmentPresentation;
class MarkersSubDirectorBase;

/// A new wave has started.
struct WaveStartedSignal {
    bool IsFirstWave = false;
};

struct WaveStartedDirectorContext {
    const CombatServices& Services;
    Client::EnvironmentPresentation& EnvironmentPresentation;
    CombatPresentationTeamsLoaderBase& CombatPresentationTeamsLoader;
    MarkersSubDirectorBase& MarkerSubDirector;
    int CurrentWaveIndex = 0, NumWaves = 1;
    Combat::CombatantList PlayerCombatants, EnemyCombatants, PreviousEnemyCombatants;
    std::string EnvironmentId;
    bool HideHeroes = true; // until a landing brings them in; otherwise the living arrive at once
};

/// Takes the heroes to a wave's room and places its enemies; the first wave's director lifts the loading overlay. It
/// runs in real time, regardless of the combat speed.
class WaveStartedDirectorBase : public ICombatDirector {
public:
    explicit WaveStartedDirectorBase(WaveStartedDirectorContext context);
    Task<> ExecuteAsync() override;

protected:
    /// `currentWaveIndex` counts from 0.
    virtual Task<> ShowRoomIndicatorAsync(int currentWaveIndex, int numWaves) = 0;
    virtual void SwitchRoom(bool hideHeroes);
    const WaveStartedDirectorContext _context;

private:
    void EnterFirstRoom();
    Task<> RunToNextRoom();

    const Combat::CombatantList _livingHeroes; // when the wave started; the engine may be turns ahead
};

class HybridWaveStartedDirector : public WaveStartedDirectorBase {
public:
    using WaveStartedDirectorBase::WaveStartedDirectorBase;

protected:
    Task<> ShowRoomIndicatorAsync(int currentWaveIndex, int numWaves) override;
};

class WaveStartedDirectorFactoryBase : public CombatDirectorFactoryBase {
public:
    WaveStartedDirectorFactoryBase(Combat::CombatManagerBase& combatManager, const CombatServices& services,
                                   EnvironmentPresentation& environment, CombatPresentationTeamsLoaderBase& teamsLoader,
                                   MarkersSubDirectorBase& markersSubDirector);

protected:
    virtual std::shared_ptr<ICombatDirector> Create(WaveStartedDirectorContext context) = 0;
};

class HybridWaveStartedDirectorFactory : public WaveStartedDirectorFactoryBase {
public:
    using WaveStartedDirectorFactoryBase::WaveStartedDirectorFactoryBase;

private:
    std::shared_ptr<ICombatDirector> Create(WaveStartedDirectorContext context) override {
        return std::make_shared<HybridWaveStartedDirector>(std::move(context));
    }
};

} // namespace Korvane::Client
