#include "client/foundation/input/DebugInputView.h"
#include "client/foundation/input/IInputHandler.h"
#include "engine/frame/World.h"

namespace Korvane::Client {

bool DebugInputView::IsDuplicate() { return World::Get().FindAll<DebugInputView>().size() > 1; }

void DebugInputView::Created() {
    touchMarkerTemplate->SetActive(false);
    if (_destroyOnLoad || IsDuplicate()) object().Destroy();
}

void DebugInputView::Updated() {
    auto before = std::exchange(_currentMarkers, {});
    for (const auto& touch : _inputHandler->CurrentTouches) {
        auto& marker = _currentMarkers[touch.finger] = before[touch.finger];
        if (!marker) {
            marker = Copy(*touchMarkerTemplate, touchMarkerParent);
            marker->name = "Touch " + std::to_string(touch.finger);
            marker->SetActive(true);
        }
        marker->SetWorldPosition(vec3(touch.position, 0)); // an overlay canvas measures the world in pixels
        before.erase(touch.finger);
    }
    for (const auto& [finger, marker] : before) marker->Destroy();
}

} // namespace Korvane::Client
