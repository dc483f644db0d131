#include "client/map/labyrinth/items/DungeonWonView.h"
#include "client/services/nodes/MapNodeService.h"

namespace Korvane::Client {

/// Nobody sees it while the dungeon is won, so the look needs no update.
void DungeonWonView::Created() {
    const auto node = _mapNodes->Find(_dungeonId); // none where something is shown alone, without a player
    const bool isWon = node && node->Resolved;
    _before->SetActive(!isWon);
    _after->SetActive(isWon);
}

} // namespace Korvane::Client
