#pragma once
#include "model/Records.h"

namespace Korvane::Combat {
using namespace Model;

/// One player's hit on an enemy that several players fight.
struct MultiplayerAction {
    Guid Id; // a hit counts once in a battle
    Guid PlayerId, ContextId, OriginId;
    Guid CombatantId;           // the enemy
    FixedPoint Amount;          // the change of its health
    std::int64_t Timestamp = 0; // milliseconds since 1970
    std::string Signature;
};
BOOST_DESCRIBE_STRUCT(MultiplayerAction, (),
                      (Id, PlayerId, ContextId, OriginId, CombatantId, Amount, Timestamp, Signature))

inline DateTime GetTimestamp(const MultiplayerAction& action) {
    return DateTime::FromEpochMilliseconds(action.Timestamp);
}

struct MultiplayerNpc {
    Guid Id;
    FixedPoint Health;
};
BOOST_DESCRIBE_STRUCT(MultiplayerNpc, (), (Id, Health))

struct MultiplayerRecordings {
    std::vector<MultiplayerAction> Actions;
    std::vector<MultiplayerNpc> Health;
};
BOOST_DESCRIBE_STRUCT(MultiplayerRecordings, (), (Actions, Health))

struct MultiplayerStatus {
    static constexpr int MaxAttempts = 5;
    std::vector<MultiplayerNpc> Npcs;
    std::int64_t Attempts = 0;
    std::string LeaderboardId;
    MultiplayerRecordings RecentRecordings;
};
BOOST_DESCRIBE_STRUCT(MultiplayerStatus, (), (Npcs, Attempts, LeaderboardId, RecentRecordings))

} // namespace Korvane::Combat
