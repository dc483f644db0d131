#pragma once
#include "client/combat/hud/overlays/CombatMarkers.h"
#include "common/json/Describe.h"
#include <array>

namespace Korvane::Client {

enum class MarkerType { ActiveCharacter, SelectedEnemy };
DESCRIBE_ENUM(MarkerType, ActiveCharacter, SelectedEnemy)

/// The markers of a battle. Missing markers are skipped.
class MarkersPresentation {
public:
    MarkersPresentation(Ref<CombatMarkerBase> activeCharacter, Ref<CombatMarkerBase> selectedEnemy);
    void Show(MarkerType type, SceneObject& anchor) const;
    void Hide(MarkerType type) const;
    void HideAllMarkers() const;
    bool IsShown(MarkerType type) const;

private:
    std::array<Ref<CombatMarkerBase>, 2> _markers; // by type
};

} // namespace Korvane::Client
