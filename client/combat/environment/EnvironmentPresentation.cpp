#include "client/combat/environment/EnvironmentPresentation.h"
#include "engine/frame/World.h"

namespace Korvane::Client {

void EnvironmentPresentation::SetRoom(const std::string& environmentId) {
    auto& environment = _loader.Get(environmentId);
    if (environment.Rooms.empty()) throw IndexOutOfRangeException(environmentId + " has no room.");
    auto& room = *environment.Rooms.front();
    auto& roomTransform = *room.RoomTransform;

    _runTween.Complete();
    environment.object().SetActive(true);
    room.object().SetActive(true);
    World::Get().SetActiveScene(environment.object());
    _dungeonSettings->object().SetParent(roomTransform); // reparent first, so the battle is never inactive
    const auto last = std::exchange(_environment, environment);
    if (last && last != _environment) last->object().SetActive(false);
}

void EnvironmentPresentation::RunPlayerSpawnPoints() {
    constexpr float RunOffset = 5;
    constexpr double RunDuration = 2;
    _runTween.Complete();
    auto& team = *_dungeonSettings->PlayerSpawnPoints->SpawnPoints.at(0)->parent();
    _runTween = Tween::By(team, SubField{&Transform::position, &vec3::z}, -RunOffset, RunDuration,
                          {.completed = {team, [&team, start = team.position] { team.position = start; }}});
}

} // namespace Korvane::Client
