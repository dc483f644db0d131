/*
 * Switches a battle between loaded environments by reparenting the dungeon settings object into
 * the first room of the one to show. Both the switch and the run animation complete a run in
 * progress before they start, so the spawn points are back at their start position.
 */
#include "client/combat/scene/EnvironmentPresentation.h"

namespace Korvane::Client {

Task<> EnvironmentPresentation::LoadAsync(std::vector<std::string> environmentIds, std::string defaultEnvironmentId) {
    co_await _loader.LoadAsync(environmentIds);
    // Forgets the environment shown before this load, so that SetRoom does not ask the loader to
    // deactivate it.
    _environmentId.clear();
    // With no default given, an empty list of ids throws here.
    SetRoom(defaultEnvironmentId.empty() ? environmentIds.at(0) : defaultEnvironmentId);
}

void EnvironmentPresentation::SetRoom(const std::string& environmentId) {
    auto& environment = _loader.Get(environmentId);
    if (environment.Rooms.empty()) throw IndexOutOfRangeException(environmentId + " has no room.");
    auto& room = *environment.Rooms.front();
    auto& roomTransform = *room.RoomTransform;

    _runTween.Complete();
    _loader.ActivateEnvironment(environmentId, true);
    room.object().SetActive(true);
    _dungeonSettings->object().SetParent(roomTransform); // reparent first, so the battle is never inactive
    // Hide works on the old id, so it has to run before the new one is stored. Entering the room
    // of the same environment again skips it, or the environment just activated would go off.
    if (_environmentId != environmentId) Hide();
    _environmentId = environmentId;
}

void EnvironmentPresentation::Hide() {
    if (!_environmentId.empty()) _loader.ActivateEnvironment(_environmentId, false);
}

void EnvironmentPresentation::RunPlayerSpawnPoints() {
    constexpr float RunOffset = 5;
    constexpr double RunDuration = 2;
    _runTween.Complete();
    auto& team = *_dungeonSettings->PlayerSpawnPoints->SpawnPoints.at(0)->parent();
    // The completion callback restores the position captured here. From z = 10 the team runs to 5
    // and then jumps back to 10. A second call in mid-run captures 10 again, because the first run
    // was completed above.
    _runTween = Tween::By(team, SubField{&Transform::position, &vec3::z}, -RunOffset, RunDuration,
                          {.completed = {team, [&team, start = team.position] { team.position = start; }}});
}

} // namespace Korvane::Client
