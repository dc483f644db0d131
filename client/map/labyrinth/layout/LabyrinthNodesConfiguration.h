#pragma once
#include "client/map/labyrinth/layout/LabyrinthPathView.h"
#include "engine/math/Curve.h"
#include "engine/scene/SceneObject.h"
#include <algorithm>

/// Layouts. They are templates that are never placed in a scene, so their objects' poses are the authored ones.
namespace Korvane::Client {

/// The place of an island on the map, or of a node on an island.
struct LabyrinthNode {
    std::string Id;
    Ref<SceneObject> Position, PathPosition;
    std::vector<Ref<LabyrinthPathView>> PathsToNextNode; // copied to `PathPosition`
};
BOOST_DESCRIBE_STRUCT(LabyrinthNode, (), (Id, Position, PathPosition, PathsToNextNode))

class LabyrinthNodesConfigurationBase : public Component {
public:
    std::vector<LabyrinthNode> nodes;

    /// Null if the layout has no such place.
    const LabyrinthNode* Find(const std::string& id) const {
        const auto found = std::ranges::find(nodes, id, &LabyrinthNode::Id);
        return found == nodes.end() ? nullptr : &*found;
    }
    BOOST_DESCRIBE_CLASS(LabyrinthNodesConfigurationBase, (Component), (nodes), (), ())
};

/// The islands on the map.
class LabyrinthNodesConfiguration : public LabyrinthNodesConfigurationBase {
    BOOST_DESCRIBE_CLASS(LabyrinthNodesConfiguration, (LabyrinthNodesConfigurationBase), (), (), ())
};

/// The nodes of an island, and the boat's trip to it.
class LabyrinthMapNodesConfiguration : public LabyrinthNodesConfigurationBase {
public:
    Ref<SceneObject> boatInitialPosition, boatFinalPosition; // relative to the island
    /// From the fraction of the time to that of the way. It reaches 1 a little early, for no frame falls on the end.
    Curve boatAnimationCurve;
    float boatTravelTime = 0, boatAnimationTime = 0;

    BOOST_DESCRIBE_CLASS(LabyrinthMapNodesConfiguration, (LabyrinthNodesConfigurationBase),
                         (boatInitialPosition, boatFinalPosition, boatAnimationCurve, boatTravelTime,
                          boatAnimationTime),
                         (), ())
};

} // namespace Korvane::Client
