#include "client/map/labyrinth/items/DungeonWonView.h"
#include "client/services/nodes/MapNodeService.h"
#include "common/container/ServiceLocator.h"

namespace Korvane::Client {

/// Nobody sees it while the dungeon is won, so the look needs no update.
void DungeonWonView::Created() {
    const auto* nodes = ServiceLocator<MapNodeService>::Find(); // an environment is also shown without a player's map
    const auto node = nodes ? nodes->Find(_dungeonId) : nullptr;
    const bool isWon = node && node->Resolved;
    _before->SetActive(!isWon);
    _after->SetActive(isWon);
}

} // namespace Korvane::Client
