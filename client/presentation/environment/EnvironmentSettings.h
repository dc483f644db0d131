#pragma once
#include "engine/scene/SceneObject.h"

namespace Engine {
class Animator;
class Camera;
} // namespace Engine

namespace Korvane::Client {
using namespace Engine;

/// A location for a battle within an environment.
class Room : public Component {
public:
    Ref<SceneObject> RoomTransform; // parent of the battle scene's objects
    Ref<Engine::Camera> Camera;
    Ref<Animator> CameraAnchorAnimator;

    /// An authoring aid: takes the first camera and the first animator below the room.
    void FindInChildren();
    BOOST_DESCRIBE_CLASS(Room, (Component), (RoomTransform, Camera, CameraAnchorAnimator), (), ())
};

/// The root component of an environment scene.
class EnvironmentSettings : public Component {
public:
    std::vector<Ref<Room>> Rooms;
    BOOST_DESCRIBE_CLASS(EnvironmentSettings, (Component), (Rooms), (), ())
};

} // namespace Korvane::Client
