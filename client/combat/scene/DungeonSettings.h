#pragma once
#include "engine/stage/Camera.h"

/// Where things stand in the scene of a battle.
namespace Korvane::Client {
using namespace Engine;

/// The places of a team, in its order.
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
    Ref<TeamSpawnPoint> PlayerSpawnPoints, EnemySpawnPoints;
    Ref<LocatorPoint> StartLandingSkillLocators, EndLandingSkillLocators;
    BOOST_DESCRIBE_CLASS(DungeonSettings, (Component),
                         (CombatCamera, PlayerSpawnPoints, EnemySpawnPoints, StartLandingSkillLocators,
                          EndLandingSkillLocators),
                         (), ())
};

} // namespace Korvane::Client
