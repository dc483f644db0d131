#pragma once
#include "combat_engine/recording/Multiplayer.h"

namespace Korvane::Combat {

/// Names a dungeon, and the event in which it is played if there is one.
struct CombatEventContext {
    std::string DungeonId;
    std::optional<Guid> EventInstanceId;
};
BOOST_DESCRIBE_STRUCT(CombatEventContext, (), (DungeonId, EventInstanceId))

/// What starts a battle. The client fills in the dungeon and the team, the gateway the rest.
struct CombatContext : CombatEventContext {
    Guid PlayerTeamId;
    std::optional<int> Seed;
    std::optional<std::string> Signature, MultiplayerScope;
    std::optional<Combat::MultiplayerRecordings> MultiplayerRecordings;
};
BOOST_DESCRIBE_STRUCT(CombatContext, (CombatEventContext),
                      (PlayerTeamId, Seed, Signature, MultiplayerScope, MultiplayerRecordings))

std::string GetLeaderboardId(const CombatContext& context);

} // namespace Korvane::Combat
