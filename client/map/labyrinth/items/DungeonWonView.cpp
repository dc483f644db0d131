#include "client/map/labyrinth/items/DungeonWonView.h"
#include "client/services/nodes/MapNodeService.h"

namespace Korvane::Client {

/// A battle ends with a new map, so the look needs no update.
void DungeonWonView::Created() {
    const bool isWon = _mapNodes->Get(_dungeonId)->Resolved != nullptr;
    _before->SetActive(!isWon);
    _after->SetActive(isWon);
}

} // namespace Korvane::Client
