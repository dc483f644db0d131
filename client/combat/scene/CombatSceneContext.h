#pragma once
#include "client/foundation/scenes/SceneBase.h"
#include <string>
#include <vector>

namespace Korvane::Client {

/// The load context of a battle scene. The battle does not read it: dungeon and team come from the global state.
struct CombatSceneContext : SceneContext {
    std::vector<std::string> EnvironmentId, PlayerHeroes, EnemyHeroes;
    BOOST_DESCRIBE_CLASS(CombatSceneContext, (), (EnvironmentId, PlayerHeroes, EnemyHeroes), (), ())
};

} // namespace Korvane::Client
