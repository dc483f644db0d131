#pragma once
#include "gateway/clients/LeaderboardClients.h"

namespace Korvane::Model {
struct PlayerResource;
}

namespace Korvane::Gateway {

/// The player's progress on the map.
class MapNodeClient : GatewayClient {
public:
    explicit MapNodeClient(IHttpClient& httpClient) : GatewayClient(httpClient), GlobalLeaderboard(httpClient) {}

    /// Returns the balances that have changed.
    std::vector<std::shared_ptr<PlayerResource>> UnlockGate(const Guid& gateId) const;
    LootResults LootChest(const Guid& chestId) const;
    /// Every node that the player has finished.
    std::vector<std::shared_ptr<MapNodeResolved>> GetAllResolved() const;

    /// How often the player has played a node today.
    int GetDailyCount(const std::string& nodeId) const;
    OrderedMap<std::string, int> GetAllDailyCounts() const;
    /// Pays to reset a node's daily play limit and returns the charged balance.
    std::shared_ptr<PlayerResource> ResetDailyLimit(const std::string& nodeId) const;
    /// How often the player has reset the node's limit today.
    int GetDailyResetCount(const std::string& nodeId) const;
    OrderedMap<std::string, int> GetAllDailyResetCounts() const;

    ASYNC_FORMS(UnlockGate, LootChest, GetAllResolved, GetDailyCount, GetAllDailyCounts, ResetDailyLimit,
                GetDailyResetCount, GetAllDailyResetCounts)

    const GlobalLeaderboardClient GlobalLeaderboard;
};

} // namespace Korvane::Gateway
