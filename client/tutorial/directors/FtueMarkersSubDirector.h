#pragma once
#include "client/combat/targets/MarkersSubDirector.h"

namespace Korvane::Client {

/// No marker follows the turns of a scripted battle; the script places the target marker itself.
class FtueMarkersSubDirector : public MarkersSubDirectorBase {
public:
    explicit FtueMarkersSubDirector(const MarkersPresentation& markers) : _markers(markers) {}

    void TurnStarted(CombatantType) override {}
    void SetActiveCharacterMarker(const Combat::CombatantState&) override {}
    void HideAllMarkers() override { _markers.HideAllMarkers(); }
    void EndTurn() override {}

private:
    const MarkersPresentation& _markers;
};

} // namespace Korvane::Client
