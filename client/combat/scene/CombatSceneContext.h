#pragma once
#include "client/foundation/scenes/SceneBase.h"
#include <string>
#include <vector>

namespace Korvane::Client {

/// What the scene of a battle can be loaded with. The battle does not read it: dungeon and team come from the global
/// state.
struct CombatSceneContext : SceneContext {
    std::vector<std::string> EnvironmentId, PlayerHeroes, EnemyHeroes;
};

} // namespace Korvane::Client
