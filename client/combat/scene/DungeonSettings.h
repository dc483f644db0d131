/*
 * Holds the references a battle scene needs to place its combatants. A DungeonSettings object ties
 * together the camera, the spawn points of both teams and the landing locators, and
 * EnvironmentPresentation reparents that object to move the battle into another room.
 */
#pragma once
#include "engine/stage/Camera.h"

/// The spawn points and locators of a battle scene.
namespace Korvane::Client {
using namespace Engine;

/// A team's spawn points, in team order.
class TeamSpawnPoint : public Component {
public:
    std::vector<Ref<SceneObject>> SpawnPoints;
    BOOST_DESCRIBE_CLASS(TeamSpawnPoint, (Component), (SpawnPoints), (), ())
};

class LocatorPoint : public Component {
public:
    std::vector<Ref<SceneObject>> Locators;
    BOOST_DESCRIBE_CLASS(LocatorPoint, (Component), (Locators), (), ())
};

class DungeonSettings : public Component {
public:
    Ref<Camera> CombatCamera;
    // The player list needs at least one entry, because the run animation moves the parent of its
    // first spawn point.
    Ref<TeamSpawnPoint> PlayerSpawnPoints, EnemySpawnPoints;
    Ref<LocatorPoint> StartLandingSkillLocators, EndLandingSkillLocators;
    BOOST_DESCRIBE_CLASS(DungeonSettings, (Component),
                         (CombatCamera, PlayerSpawnPoints, EnemySpawnPoints, StartLandingSkillLocators,
                          EndLandingSkillLocators),
                         (), ())
};

} // namespace Korvane::Client
