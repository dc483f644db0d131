#pragma once
#include "client/map/labyrinth/LabyrinthPresenterBase.h"
#include <vector>

namespace Korvane::Client {
struct GlobalStateService;
class IIslandService;
class LabyrinthIslandView;
struct MapNodeModel;
class MapNodeService;

/// Knows an island's nodes, which of them was played last, and which comes next.
class LabyrinthIslandPresenter : public LabyrinthPresenterBase {
public:
    using Node = std::shared_ptr<MapNodeModel>;

    LabyrinthIslandPresenter(IIslandService& islandService, ILabyrinthLoader& loader, MapNodeService& mapNodeService,
                             LabyrinthService& labyrinthService, GlobalStateService& globalState)
        : LabyrinthPresenterBase(loader, labyrinthService), _islandService(islandService),
          _mapNodeService(mapNodeService), _globalStateService(globalState) {}

    /// Sets the view's `LastNodePlayed` and `NextAvailableNodeModel`.
    void Initialize(LabyrinthIslandView& view, const std::string& islandId);
    /// Loads the layout, then the scene.
    Task<> LoadAsync() override;

    /// These two are in the island's order.
    const std::vector<Node>& MapNodes() const { return _mapNodes; }
    std::vector<Node> GetAdjacentNodes(const MapNodeModel& node) const;

private:
    Node GetLastPlayedNode() const;
    Node GetNextAvailableNode(const MapNodeModel& lastPlayed) const;
    /// Null if all of them are finished.
    Node FirstUnfinishedNeighbour(const MapNodeModel& node) const;

    IIslandService& _islandService;
    MapNodeService& _mapNodeService;
    GlobalStateService& _globalStateService;
    std::string _islandId;
    std::vector<Node> _mapNodes;
};

} // namespace Korvane::Client
