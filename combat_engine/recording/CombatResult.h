#pragma once
#include "combat_engine/recording/Multiplayer.h"
#include "model/resources/Loot.h"

namespace Korvane::Combat {

/// What the gateway makes of a battle.
struct CombatResult {
    Guid PlayerId;
    std::string DungeonId;
    std::optional<LootResults> Loot;
    std::optional<Combat::MultiplayerRecordings> MultiplayerRecordings;
    std::optional<int> NumberOfTimes; // of a quick combat, which nobody has played
    std::optional<int> Rating, RatingDelta;

    bool IsFinished() const { return Rating.has_value(); }
    bool IsQuickCombat() const { return NumberOfTimes.has_value(); }
};
BOOST_DESCRIBE_STRUCT(CombatResult, (),
                      (PlayerId, DungeonId, Loot, MultiplayerRecordings, NumberOfTimes, Rating, RatingDelta))

} // namespace Korvane::Combat
