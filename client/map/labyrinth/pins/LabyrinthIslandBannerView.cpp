/*
 * Switches the banner between its locked and available objects and writes its label, setting text
 * and color together so that progress and NEW can replace each other in either order.
 */
#include "client/map/labyrinth/pins/LabyrinthIslandBannerView.h"
#include <fmt/format.h>

namespace Korvane::Client {

void LabyrinthIslandBannerView::SetState(bool isAvailable) {
    _lockedGameObject->SetActive(!isAvailable);
    _availableGameObject->SetActive(isAvailable);
}

void LabyrinthIslandBannerView::SetProgress(int completed, int max) {
    _progressLabel->text = fmt::format("{0}/{1}", completed, max);
    _progressLabel->color = _progressColor;
}

void LabyrinthIslandBannerView::SetNew() {
    _progressLabel->text = "NEW";
    _progressLabel->color = _newColor;
}

} // namespace Korvane::Client
