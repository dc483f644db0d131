#pragma once
#include "engine/scene/SceneObject.h"

namespace Korvane::Client {
using namespace Engine;

/// A location for a battle within an environment.
class Room : public Component {
public:
    Ref<SceneObject> RoomTransform; // parent of the battle scene's objects
    BOOST_DESCRIBE_CLASS(Room, (Component), (RoomTransform), (), ())
};

/// The root component of an environment scene.
class EnvironmentSettings : public Component {
public:
    std::vector<Ref<Room>> Rooms;
    BOOST_DESCRIBE_CLASS(EnvironmentSettings, (Component), (Rooms), (), ())
};

} // namespace Korvane::Client
