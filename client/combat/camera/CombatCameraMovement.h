#pragma once
#include "engine/stage/VirtualCamera.h"
#include <atomic>

namespace Korvane::Client {
using namespace Engine;
class CombatCameraMovementPresenter;
class CombatService;

/// The virtual cameras of a battle. One is active, and the main camera follows it.
class CombatCameraMovementView : public Component {
public:
    enum class CameraPosition { Neutral, Team, Enemy };

    void Construct(std::shared_ptr<CombatCameraMovementPresenter> presenter) { _presenter = std::move(presenter); }
    void SetCameraPosition(CameraPosition position) const;
    void SetNeutralCamera() const { SetCameraPosition(CameraPosition::Neutral); }
    void SetTeamCamera() const { SetCameraPosition(CameraPosition::Team); }
    void SetEnemyCamera() const { SetCameraPosition(CameraPosition::Enemy); }
    /// Resets the camera after a won wave. Thread-safe.
    void WaveEnded() { _resetCamera = true; }
    BOOST_DESCRIBE_CLASS(CombatCameraMovementView, (Component), (), (), (_neutralCamera, _teamCamera, _enemyCamera))

private:
    void Created() override;
    void Updated() override;

    std::shared_ptr<CombatCameraMovementPresenter> _presenter;
    Ref<VirtualCamera> _neutralCamera, _teamCamera, _enemyCamera;
    std::atomic<bool> _resetCamera = false;
};

/// Points the camera at the team whose turn it is, and to the neutral position between waves.
class CombatCameraMovementPresenter {
public:
    explicit CombatCameraMovementPresenter(CombatService& combatService) : _combatService(combatService) {}
    /// The view owns the presenter.
    void Initialize(const CombatCameraMovementView& view);
    void WaveCompleted() const;

private:
    CombatService& _combatService;
    const CombatCameraMovementView* _view = nullptr;
    Subscription _newTurnStarted;
};

} // namespace Korvane::Client
