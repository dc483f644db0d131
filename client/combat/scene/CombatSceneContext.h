#pragma once
#include "client/foundation/scenes/SceneBase.h"
#include <string>
#include <vector>

namespace Korvane::Client {

/// Describes a battle to who loads its scene. The battle itself takes dungeon and team from the global state.
struct CombatSceneContext : SceneContext {
    std::vector<std::string> EnvironmentId, PlayerHeroes, EnemyHeroes;
};

} // namespace Korvane::Client
