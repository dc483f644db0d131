#pragma once
#include "combat_engine/recording/Multiplayer.h"
#include "model/resources/Loot.h"

namespace Korvane::Combat {

/// What the gateway makes of a battle, or of several that were won without being played.
struct CombatResult {
    Guid PlayerId;
    std::string DungeonId;
    LootResults Loot;
    std::optional<Combat::MultiplayerRecordings> MultiplayerRecordings; // of a dungeon with shared enemies
    std::optional<int> NumberOfTimes;                                   // how many battles were not played
    std::optional<int> Rating;                                          // stars, once the battle is finished
    std::optional<int> RatingDelta;                                     // how much better than before

    bool IsFinished() const { return Rating.has_value(); }
    bool IsQuickCombat() const { return NumberOfTimes.has_value(); }
};
BOOST_DESCRIBE_STRUCT(CombatResult, (),
                      (PlayerId, DungeonId, Loot, MultiplayerRecordings, NumberOfTimes, Rating, RatingDelta))

} // namespace Korvane::Combat
