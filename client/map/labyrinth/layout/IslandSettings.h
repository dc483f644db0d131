#pragma once
#include "engine/stage/Camera.h"
#include "engine/stage/Collider.h"

namespace Korvane::Client {
using namespace Engine;

/// The camera rig and the colliders of an island's scene, or of the map's.
class IslandSettings : public Component {
public:
    Ref<Engine::Camera> Camera;               // never draws: it becomes a virtual camera
    Ref<SceneObject> CameraPositionTransform; // the camera's parent, which is moved to aim it
    Ref<BoxCollider> ClickableCollider;       // the area that counts as a tap on the island's pin
    Ref<SceneObject> CameraMovableBoundariesObjectHolder;
    std::vector<Ref<Collider>> OnIslandCameraMovableColliders; // active while this island is current
    std::vector<Ref<Collider>> WorldCameraMovableColliders;    // active while no island is

    BOOST_DESCRIBE_CLASS(IslandSettings, (Component),
                         (Camera, CameraPositionTransform, ClickableCollider, CameraMovableBoundariesObjectHolder,
                          OnIslandCameraMovableColliders, WorldCameraMovableColliders),
                         (), ())
};

} // namespace Korvane::Client
