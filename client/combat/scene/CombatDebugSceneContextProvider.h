#pragma once
#include "client/combat/scene/CombatSceneContext.h"
#include "client/foundation/scenes/DebugSceneContextProviderBase.h"

namespace Korvane::Client {

/// Sets what the map would before a battle: the dungeon, its island and the player's team.
class CombatDebugSceneContextProvider : public DebugSceneContextProviderBase {
public:
    std::shared_ptr<SceneContext> CreateContext() const override;
    BOOST_DESCRIBE_CLASS(CombatDebugSceneContextProvider, (DebugSceneContextProviderBase), (), (),
                         (_context, _dungeonId))

private:
    CombatSceneContext _context;
    std::string _dungeonId;
};

} // namespace Korvane::Client
