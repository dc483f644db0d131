#pragma once
#include "client/map/labyrinth/LabyrinthPresenterBase.h"

namespace Korvane::Client {
class DungeonService;
class LabyrinthView;
class MapNodeService;
class TeamService;

class LabyrinthPresenter : public LabyrinthPresenterBase {
public:
    static constexpr const char *MainLabyrinthId = "Main_Labyrinth", *MainLabyrinthPins = "MainPins";

    LabyrinthPresenter(ILabyrinthLoader& loader, LabyrinthService& labyrinthService, DungeonService& dungeons,
                       MapNodeService& mapNodes, TeamService& teams)
        : LabyrinthPresenterBase(loader, labyrinthService), _dungeons(dungeons), _mapNodes(mapNodes), _teams(teams) {}

    /// Tells the view which islands are to be shown opening.
    void Initialize(LabyrinthView& view);
    /// Brings the nodes' requirements and daily counts up to date, then loads the sea and the islands' places.
    Task<> LoadAsync() override;

private:
    DungeonService& _dungeons;
    MapNodeService& _mapNodes;
    TeamService& _teams;
};

} // namespace Korvane::Client
