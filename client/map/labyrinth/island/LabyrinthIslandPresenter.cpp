/*
 * Works out where the player stands on an island and where to go next, from which nodes are
 * finished and which are adjacent. Initialize fetches the nodes once and writes both answers into
 * the view; they are not recomputed when a node's state changes later. LoadAsync uses the island
 * id stored by Initialize, so Initialize has to come first.
 */
#include "client/map/labyrinth/island/LabyrinthIslandPresenter.h"
#include "client/foundation/state/GlobalStateService.h"
#include "client/map/labyrinth/island/LabyrinthIslandView.h"
#include "client/services/islands/IslandService.h"
#include "client/services/nodes/MapNodeService.h"
#include <ranges>

namespace Korvane::Client {
using Node = LabyrinthIslandPresenter::Node;

static bool IsFinished(const Node& node) { return node->Resolved != nullptr; }

void LabyrinthIslandPresenter::Initialize(LabyrinthIslandView& view, const std::string& islandId) {
    View = view;
    _islandId = islandId;
    _mapNodes = _mapNodeService.GetRange(_islandService.Get(islandId)->MapNodeIds);
    // An island without nodes leaves both of the view's fields untouched. The two lookups below
    // rely on this, as they take the front or back of the list.
    if (_mapNodes.empty()) return;
    view.LastNodePlayed = GetLastPlayedNode();
    view.NextAvailableNodeModel = GetNextAvailableNode(*view.LastNodePlayed);
}

Task<> LabyrinthIslandPresenter::LoadAsync() {
    const auto assetsId = _islandService.Get(_islandId)->AssetsId;
    // The view places its nodes from the layout as soon as the scene arrives, so the layout has to
    // be there first.
    co_await LoadLabyrinthNodesAsync(_islandId, assetsId);
    co_await LoadIsland(_islandId, assetsId, false);
}

std::vector<Node> LabyrinthIslandPresenter::GetAdjacentNodes(const MapNodeModel& node) const {
    const auto& ids = node.Blueprint->AdjacentMapNodeIds;
    // Filtering a copy of the island's list keeps the island's order, not that of the ids, and
    // drops ids that belong to no node here.
    auto adjacent = _mapNodes;
    std::erase_if(adjacent, [&](const Node& other) { return std::ranges::count(ids, other->Blueprint->Id) == 0; });
    return adjacent;
}

Node LabyrinthIslandPresenter::FirstUnfinishedNeighbour(const MapNodeModel& node) const {
    for (const auto& neighbour : GetAdjacentNodes(node))
        if (!IsFinished(neighbour)) return neighbour;
    return nullptr;
}

Node LabyrinthIslandPresenter::GetLastPlayedNode() const {
    if (_labyrinthService.CurrentIslandId.Value() == _islandId)
        for (const auto& node : _mapNodes)
            if (node->Blueprint->Id == _globalStateService.CurrentDungeonIdState.Get()) return node;
    // Otherwise the latest finished node that still borders an unfinished one wins. If A borders B
    // and C, and only A and B are finished, B has nothing open next to it, so A is returned and C
    // comes next.
    auto finished = _mapNodes | std::views::reverse | std::views::filter(IsFinished);
    for (const auto& node : finished)
        if (FirstUnfinishedNeighbour(*node)) return node;
    return finished.empty() ? _mapNodes.front() : finished.front();
}

Node LabyrinthIslandPresenter::GetNextAvailableNode(const MapNodeModel& lastPlayed) const {
    // With nothing finished the first node is next, whatever was played last.
    if (std::ranges::none_of(_mapNodes, IsFinished)) return _mapNodes.front();
    if (auto neighbour = FirstUnfinishedNeighbour(lastPlayed)) return neighbour;
    // Nothing is open beside the last played node, so the search takes the last unfinished node in
    // the island's order. If all are finished, the island's last node is returned.
    for (const auto& node : _mapNodes | std::views::reverse)
        if (!IsFinished(node)) return node;
    return _mapNodes.back();
}

} // namespace Korvane::Client
