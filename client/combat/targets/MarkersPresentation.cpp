/*
 * Shows and hides the two battle markers, picking one by the numeric value of its type. Show makes
 * the marker follow its anchor before it becomes visible, and a marker that was never supplied is
 * passed over.
 */
#include "client/combat/targets/MarkersPresentation.h"

namespace Korvane::Client {

MarkersPresentation::MarkersPresentation(Ref<CombatMarkerBase> activeCharacter, Ref<CombatMarkerBase> selectedEnemy)
    : _markers{std::move(activeCharacter), std::move(selectedEnemy)} {
    HideAllMarkers();
}

void MarkersPresentation::Show(MarkerType type, SceneObject& anchor) const {
    // The enum value is the array index: ActiveCharacter is 0 and SelectedEnemy is 1, matching the
    // constructor's argument order.
    const auto& marker = _markers[std::size_t(type)];
    if (!marker) return;
    marker->Follow(anchor);
    marker->Show(true);
}

void MarkersPresentation::Hide(MarkerType type) const {
    if (const auto& marker = _markers[std::size_t(type)]) marker->Show(false);
}

void MarkersPresentation::HideAllMarkers() const {
    for (const auto& marker : _markers)
        if (marker) marker->Show(false);
}

bool MarkersPresentation::IsShown(MarkerType type) const {
    const auto& marker = _markers[std::size_t(type)];
    return marker && marker->object().active();
}

} // namespace Korvane::Client
