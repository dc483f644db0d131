#include "tools/test_room/TestRoomEnvironmentSpawner.h"
#include "client/presentation/environment/EnvironmentLoader.h"
#include "tools/test_room/ui/TestRoomUI.h"

namespace Korvane::Tools {

void TestRoomEnvironmentSpawner::Setup(std::shared_ptr<const TestRoomData> data, TestRoomUI& ui) {
    _data = std::move(data);
    Listen(ui.OnEnvironmentSelected, [this](const auto& menuName) { LoadEnvironment(menuName); });
}

void TestRoomEnvironmentSpawner::LoadEnvironment(const std::optional<std::string>& menuName) {
    ++_choices;
    _baseRoom->SetActive(!menuName);
    RemoveActiveEnvironment();
    if (menuName)
        LoadAsync(_data->GetEnvironmentAssetNameByMenuName(*menuName).value_or(""));
    else
        MoveStageTo(*_baseRoom);
}

void TestRoomEnvironmentSpawner::RemoveActiveEnvironment() const { _loader->LoadAsync(std::vector<std::string>()); }

/// The loader keeps whichever load ends last, so it is given one at a time.
Task<> TestRoomEnvironmentSpawner::LoadAsync(std::string environmentId) {
    const int choice = _choices;
    if (_loading) co_await AnyTask(*_loading);
    if (choice != _choices) co_return;
    _loading = _loader->LoadAsync(std::vector{environmentId});
    co_await *_loading;
    if (choice != _choices) co_return RemoveActiveEnvironment();

    _loader->ActivateEnvironment(environmentId, true);
    const auto& room = *_loader->Get(environmentId).Rooms.at(0);
    room.object().SetActive(true);
    MoveStageTo(*room.RoomTransform);
}

/// The stage stays in the room's own scene, or it would be unloaded with the environment.
void TestRoomEnvironmentSpawner::MoveStageTo(const SceneObject& room) const {
    _stage->SetWorldPose(room.WorldPose());
    OnStageMoved();
}

} // namespace Korvane::Tools
