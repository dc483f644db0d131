#include "client/map/labyrinth/items/DungeonWonView.h"
#include "client/services/nodes/MapNodeService.h"
#include "common/container/ServiceLocator.h"
#include "engine/device/Preferences.h"

namespace Korvane::Client {

/// Before the player's map is loaded, as on the loading screen, the last known answer counts.
bool DungeonWonView::IsWon() const {
    const auto key = "Won." + _dungeonId;
    const bool wasWon = Preferences::Number(key) != 0;
    const auto* nodes = ServiceLocator<MapNodeService>::Find();
    const auto node = nodes ? nodes->Find(_dungeonId) : nullptr;
    if (!node) return wasWon;
    const bool isWon = bool(node->Resolved);
    if (isWon != wasWon) Preferences::Set(key, isWon);
    return isWon;
}

/// Nobody sees it while the dungeon is won, so the look needs no update.
void DungeonWonView::Created() {
    const bool isWon = IsWon();
    if (_before) _before->SetActive(!isWon);
    _after->SetActive(isWon);
}

} // namespace Korvane::Client
