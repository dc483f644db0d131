#include "client/combat/camera/CombatCameraMovement.h"
#include "client/combat/CombatService.h"

namespace Korvane::Client {

void CombatCameraMovementView::Created() { _presenter->Initialize(*this); }

void CombatCameraMovementView::Updated() {
    if (_resetCamera.exchange(false)) _presenter->WaveCompleted();
}

void CombatCameraMovementView::SetCameraPosition(CameraPosition position) const {
    _neutralCamera->object().SetActive(position == CameraPosition::Neutral);
    _teamCamera->object().SetActive(position == CameraPosition::Team);
    _enemyCamera->object().SetActive(position == CameraPosition::Enemy);
}

void CombatCameraMovementPresenter::Initialize(const CombatCameraMovementView& view) {
    _view = &view;
    _newTurnStarted =
        _combatService.CombatModel.CurrentCombatantType.Changed.Subscribe([&view](auto&, CombatantType current) {
            current == CombatantType::Player ? view.SetTeamCamera() : view.SetEnemyCamera();
        });
    view.SetNeutralCamera();
}

void CombatCameraMovementPresenter::WaveCompleted() const { _view->SetNeutralCamera(); }

} // namespace Korvane::Client
