#pragma once
#include "combat_engine/recording/Multiplayer.h"

namespace Korvane::Combat {

/// Identifies a dungeon and, optionally, the event instance it is played in.
struct CombatEventContext {
    std::string DungeonId;
    std::optional<Guid> EventInstanceId;
};
BOOST_DESCRIBE_STRUCT(CombatEventContext, (), (DungeonId, EventInstanceId))

/// The parameters of a battle. The client fills in the dungeon and the team, the gateway the rest.
struct CombatContext : CombatEventContext {
    Guid PlayerTeamId;
    std::optional<int> Seed;
    std::optional<std::string> Signature, MultiplayerScope;
    std::optional<Combat::MultiplayerRecordings> MultiplayerRecordings;
};
BOOST_DESCRIBE_STRUCT(CombatContext, (CombatEventContext),
                      (PlayerTeamId, Seed, Signature, MultiplayerScope, MultiplayerRecordings))

/// Names the leaderboard of a multiplayer dungeon.
inline std::string GetLeaderboardId(const CombatContext& context) {
    return "multiplayerLeaderboard:" + context.MultiplayerScope.value_or("") + ":" + context.DungeonId;
}

} // namespace Korvane::Combat
