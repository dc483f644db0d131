/*
 * Turns place ids into camera positions, and makes the path copies and extra cameras that the map
 * and island views put in their scenes. LabyrinthIslandView fills CameraNodePosition once its
 * scene is placed; AimCameraAt looks an id up there and moves the rig held by the island settings.
 * The settings must therefore be set before the rig is moved or a camera is made.
 */
#include "client/map/labyrinth/LabyrinthViewBase.h"
#include "client/map/labyrinth/layout/IslandSettings.h"
#include "engine/stage/VirtualCamera.h"

namespace Korvane::Client {

vec3 LabyrinthViewBase::GetCameraPosition(const std::string& nodeId) const {
    const auto found = CameraNodePosition.find(nodeId);
    if (found == CameraNodePosition.end()) throw ArgumentException(nodeId + " has no place on the map.", "nodeId");
    // The object's own height is dropped, so the stored y is the camera's world height: an object
    // at (100, 3, 50) and an offset of (0, 20, -25) give (100, 20, 25).
    return object().WorldPosition() * vec3(1, 0, 1) + found->second;
}

void LabyrinthViewBase::AimCameraAt(const std::string& nodeId) const {
    Settings().CameraPositionTransform->SetWorldPosition(GetCameraPosition(nodeId));
}

std::vector<Ref<LabyrinthPathView>> LabyrinthViewBase::CreateLabyrinthPaths(const LabyrinthNode& node,
                                                                            SceneObject& parent) {
    std::vector<Ref<LabyrinthPathView>> paths;
    for (const auto& original : node.PathsToNextNode) {
        auto& path = Copy(*original, parent);
        path.object().SetWorldPosition(node.PathPosition->WorldPosition());
        path.object().SetWorldRotation(node.PathPosition->WorldRotation());
        path.SetLocked();
        paths.emplace_back(path);
    }
    return paths;
}

VirtualCamera& LabyrinthViewBase::CreateVirtualCamera(vec3 initialPosition, std::string name,
                                                      std::optional<float> farClipPlane,
                                                      std::optional<float> nearClipPlane) const {
    auto& holder = SceneObject::Make(std::move(name), object());
    holder.SetWorldPose({initialPosition, Settings().CameraPositionTransform->WorldRotation()});
    return holder.Add<VirtualCamera>([&](VirtualCamera& camera) {
        auto& lens = camera.lens;
        // The whole lens is copied first, so a plane passed by the caller overrides it and one
        // left out keeps the value of the scene's camera.
        lens = Settings().Camera->object().Get<VirtualCamera>()->lens; // fits the screen's shape
        if (nearClipPlane) lens.nearPlane = *nearClipPlane;
        if (farClipPlane) lens.farPlane = *farClipPlane;
        camera.priority = VirtualCameraPriority;
    });
}

} // namespace Korvane::Client
