#pragma once
#include "common/json/Describe.h"
#include <optional>
#include <string>

namespace Korvane::Client {

/// The player parameters that are added to every event.
struct PlayerProfileEvent {
    int HeroAtMaxRank = 0, PlayerLevel = 0, TotalHero = 0, TotalCollectivePower = 0;
    std::int64_t Energy = 0, Hc = 0, Sc = 0, Xp = 0;
    std::optional<std::string> PlayerId, StrongestTeam;
    std::int64_t MemoryInfo = 0; // in megabytes
    int Fps = 0;
    bool HasBattlePass = false;
    std::int64_t StarsCollected = 0; // of the season
};
BOOST_DESCRIBE_STRUCT(PlayerProfileEvent, (),
                      (HeroAtMaxRank, PlayerLevel, TotalHero, TotalCollectivePower, Energy, Hc, Sc, Xp, PlayerId,
                       StrongestTeam, MemoryInfo, Fps, HasBattlePass, StarsCollected))

/// Supplies the snapshot of the player that is added to every event.
class IPlayerProfileEventFactory {
public:
    virtual ~IPlayerProfileEventFactory() = default;
    /// Never blocks: data that isn't loaded yet reads as empty.
    virtual PlayerProfileEvent Create() const = 0;
};

} // namespace Korvane::Client
