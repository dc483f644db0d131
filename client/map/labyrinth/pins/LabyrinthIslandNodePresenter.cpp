/*
 * Turns island and node data into a pin's state once, in Initialize, and remembers the island's id
 * so that a later tap can enter it. Availability is asked anew at the tap, so an island that has
 * opened in the meantime can be entered.
 */
#include "client/map/labyrinth/pins/LabyrinthIslandNodePresenter.h"
#include "client/map/labyrinth/LabyrinthService.h"
#include "client/map/labyrinth/pins/LabyrinthIslandNodeView.h"
#include "client/services/islands/IslandService.h"
#include "client/services/nodes/MapNodeService.h"

namespace Korvane::Client {

void LabyrinthIslandNodePresenter::Initialize(LabyrinthIslandNodeView& view, const std::string& islandId) {
    _islandId = islandId;
    const bool isAvailable = IsAvailable(islandId);
    view.SetNodeAvailability(isAvailable);
    // Also stops an unknown island, before its record is dereferenced below.
    if (!isAvailable) return;

    const auto nodes = _mapNodeService.GetRange(_islandService.Get(islandId)->MapNodeIds);
    int earned = 0;
    // Unresolved nodes count as 0: five nodes rated 3 and 2 with three unresolved give 5/15.
    for (const auto& node : nodes) earned += node->Resolved ? node->Resolved->Rating : 0;
    if (earned > 0)
        view.SetProgress(earned, nodes.size() * MaxStarAmount);
    else
        view.SetNew();
}

void LabyrinthIslandNodePresenter::OnNodeClick() {
    if (!_labyrinthService.TryGetLoadedIslandContent(_islandId) || !IsAvailable(_islandId)) return;
    _labyrinthService.SetCurrentIslandId(_islandId);
    _labyrinthService.IsOnExhibitionMode.Set(false); // the island may have been tapped in the home view
    _labyrinthService.SetExhibitionIslandId(_islandId);
}

bool LabyrinthIslandNodePresenter::IsAvailable(const std::string& islandId) const {
    const auto& islands = _islandService.GetAll();
    const auto island = std::ranges::find(islands, islandId, &Island::Id);
    // The end check must come first, since the iterator is dereferenced after it.
    return island != islands.end() && _islandService.IsAvailable(**island);
}

} // namespace Korvane::Client
