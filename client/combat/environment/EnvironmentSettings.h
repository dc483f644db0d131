#pragma once
#include "engine/scene/SceneObject.h"

namespace Korvane::Client {
using namespace Engine;

/// Where a battle can stand in an environment.
class Room : public Component {
public:
    Ref<SceneObject> RoomTransform; // takes in what the battle's scene has placed
    BOOST_DESCRIBE_CLASS(Room, (Component), (RoomTransform), (), ())
};

/// Stands on the scene of an environment.
class EnvironmentSettings : public Component {
public:
    std::vector<Ref<Room>> Rooms;
    BOOST_DESCRIBE_CLASS(EnvironmentSettings, (Component), (Rooms), (), ())
};

} // namespace Korvane::Client
