#pragma once
#include "combat_engine/recording/Multiplayer.h"
#include "model/resources/Loot.h"

namespace Korvane::Combat {

/// The gateway's result for a battle or for a batch of quick combats.
struct CombatResult {
    Guid PlayerId;
    std::string DungeonId;
    LootResults Loot;
    std::optional<Combat::MultiplayerRecordings> MultiplayerRecordings; // of a dungeon with shared enemies
    std::optional<int> NumberOfTimes;                                   // number of quick combats
    std::optional<int> Rating;                                          // stars, once the battle is finished
    std::optional<int> RatingDelta;                                     // improvement on the previous rating

    bool IsFinished() const { return Rating.has_value(); }
    bool IsQuickCombat() const { return NumberOfTimes.has_value(); }
};
BOOST_DESCRIBE_STRUCT(CombatResult, (),
                      (PlayerId, DungeonId, Loot, MultiplayerRecordings, NumberOfTimes, Rating, RatingDelta))

} // namespace Korvane::Combat
