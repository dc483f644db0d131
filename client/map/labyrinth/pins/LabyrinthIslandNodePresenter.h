#pragma once
#include <string>

namespace Korvane::Client {
class IIslandService;
class LabyrinthIslandNodeView;
class LabyrinthService;
class MapNodeService;

/// Fills an island's pin and takes the player to the island.
class LabyrinthIslandNodePresenter {
public:
    static constexpr int MaxStarAmount = 3;

    LabyrinthIslandNodePresenter(IIslandService& islands, LabyrinthService& labyrinth, MapNodeService& mapNodes)
        : _islandService(islands), _labyrinthService(labyrinth), _mapNodeService(mapNodes) {}

    /// Shows the island's availability and progress.
    void Initialize(LabyrinthIslandNodeView& view, const std::string& islandId);
    /// Enters the island and makes it home, if it is open and loaded.
    void OnNodeClick();
    /// False for an unknown island.
    bool IsAvailable(const std::string& islandId) const;

private:
    IIslandService& _islandService;
    LabyrinthService& _labyrinthService;
    MapNodeService& _mapNodeService;
    std::string _islandId;
};

} // namespace Korvane::Client
