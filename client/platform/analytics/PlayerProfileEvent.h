#pragma once
#include "common/json/Describe.h"
#include <string>

namespace Korvane::Client {
class IMetricsProvider;
class ISystemInfoAdapter;

/// What every event says of the player.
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

/// Takes the player's services from the `ServiceLocator`, for they report to analytics themselves.
class PlayerProfileEventFactory {
public:
    PlayerProfileEventFactory(const IMetricsProvider& metricsProvider, const ISystemInfoAdapter& systemInfo)
        : _metricsProvider(metricsProvider), _systemInfo(systemInfo) {}
    /// Never waits: what isn't loaded yet reads as empty.
    PlayerProfileEvent Create() const;

private:
    const IMetricsProvider& _metricsProvider;
    const ISystemInfoAdapter& _systemInfo;
};

} // namespace Korvane::Client
