#pragma once
#include "engine/scene/SceneObject.h"
#include "tools/test_room/TestRoomData.h"

namespace Korvane::Client {
class EnvironmentLoader;
}

namespace Korvane::Tools {
class TestRoomUI;

/// Shows the bare room or one of the battle's environments around the stage.
class TestRoomEnvironmentSpawner : public Component {
public:
    Event<> OnStageMoved;

    void Construct(Client::EnvironmentLoader& loader) { _loader = &loader; }
    void Setup(std::shared_ptr<const TestRoomData> data, TestRoomUI& ui);
    /// No name means the bare room. Of choices that overlap, only the last one stays.
    void LoadEnvironment(const std::optional<std::string>& menuName);
    BOOST_DESCRIBE_CLASS(TestRoomEnvironmentSpawner, (Component), (), (), (_baseRoom, _stage))

private:
    void RemoveActiveEnvironment() const;
    Task<> LoadAsync(std::string environmentId);
    void MoveStageTo(const SceneObject& room) const;

    Ref<SceneObject> _baseRoom;
    Ref<SceneObject> _stage; // the slots and the cameras
    std::shared_ptr<const TestRoomData> _data;
    Client::EnvironmentLoader* _loader = nullptr;
    std::optional<Task<>> _loading; // the loader's last load
    int _choices = 0;
};

} // namespace Korvane::Tools
