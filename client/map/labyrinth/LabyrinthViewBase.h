#pragma once
#include "client/map/labyrinth/LabyrinthService.h"
#include "client/map/labyrinth/layout/LabyrinthNodesConfiguration.h"
#include <map>

namespace Engine {
class VirtualCamera;
}

namespace Korvane::Client {

/// What the views of the map and of an island share: a scene, a layout, and a camera position for each place in it.
class LabyrinthViewBase : public Component {
public:
    static constexpr int VirtualCameraPriority = 400;

    void SetNodeConfiguration(const Ref<LabyrinthNodesConfigurationBase>& layout) { NodesConfiguration = layout; }
    void SetLabyrinthIslandContent(const LabyrinthIslandContent& content) { _content = content; }
    BOOST_DESCRIBE_CLASS(LabyrinthViewBase, (Component), (), (), ())

protected:
    IslandSettings& Settings() const { return *_content.IslandSettings; }
    /// Where the camera's rig stands to look at a place. Throws for an unknown one.
    vec3 GetCameraPosition(const std::string& nodeId) const;
    /// Moves the rig of the scene's camera there.
    void AimCameraAt(const std::string& nodeId) const;
    /// Copies the paths that leave a place. They start locked.
    static std::vector<Ref<LabyrinthPathView>> CreateLabyrinthPaths(const LabyrinthNode& node, SceneObject& parent);
    /// A camera below this object that looks like the scene's and outranks it.
    VirtualCamera& CreateVirtualCamera(vec3 initialPosition, std::string name, std::optional<float> farClipPlane = {},
                                       std::optional<float> nearClipPlane = {}) const;

    LabyrinthIslandContent _content;
    Ref<LabyrinthNodesConfigurationBase> NodesConfiguration;
    std::map<std::string, vec3> CameraNodePosition; // relative to this object's place on the ground
};

} // namespace Korvane::Client
