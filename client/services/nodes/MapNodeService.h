#pragma once
#include "client/foundation/Model.h"
#include "client/foundation/state/ChangingValue.h"
#include "client/foundation/state/ServiceBase.h"
#include "model/map/Island.h"

namespace Korvane::Combat {
struct CombatResult;
}
namespace Korvane::Gateway {
class ApiGatewayClient;
class ErrorHandlingHttpClient;
} // namespace Korvane::Gateway

namespace Korvane::Client {
class IDateTimeService;
class ILevelStateAnalytics;
class IResourceFacade;

/// A node of the map and what the player has done there.
struct MapNodeModel {
    std::shared_ptr<const MapNode> Blueprint;
    std::shared_ptr<MapNodeResolved> Resolved;             // null until the player has finished it
    ChangingValue<std::optional<int>> RemainingDailyCount; // plays left today; none without a limit
    int DailyResetCount = 0;                               // daily limit resets bought today

    bool HasPlaysLeft() const { return RemainingDailyCount.Value().value_or(1) > 0; }
    /// A node with three stars can be looted without a battle.
    bool CanAutoLoot() const { return Resolved && Resolved->Rating == 3; }
};

/// The player's progress on the map. The node of a dungeon has the dungeon's id.
class MapNodeService : public ServiceBase<MapNode, std::string, MapNodeModel> {
public:
    MapNodeService(const Gateway::ApiGatewayClient& gateway, Gateway::ErrorHandlingHttpClient& httpClient,
                   IResourceFacade& resources, const IDateTimeService& clock);

    void Initialize(ILevelStateAnalytics& analytics) { _analytics = &analytics; }
    bool CanAutoLoot(const std::string& nodeId) const { return Get(nodeId)->CanAutoLoot(); }

    /// Reloads the node's progress and daily count after a won battle. A failure opens no connection dialog.
    Task<> ResolveDungeon(std::string nodeId);
    /// Opens a gate or loots a chest.
    Task<> Resolve(std::string nodeId);
    /// Loots the dungeon `numTimes` times without a battle.
    Task<Combat::CombatResult> QuickLootAsync(std::string nodeId, int numTimes);
    /// Buys a reset of the daily limit.
    Task<> ResetDailyCountAsync(std::string nodeId);

    Task<> UpdateRemainingDailyCountAsync(std::shared_ptr<MapNodeModel> node);
    Task<> UpdateDailyResetCountAsync(std::shared_ptr<MapNodeModel> node);
    /// Reloads the daily counts if they are from an earlier day or failed to load after a purchase. Costs nothing
    /// otherwise, so screens call it by themselves: a failure is only logged, and the next call tries again.
    Task<> UpdateCountsOfNewDayAsync();
    /// The same, and asks again about a node without plays left. Await it before offering or selling a reset: the
    /// gateway's day may have begun after the game's.
    Task<> VerifyNoPlaysLeftAsync(std::string nodeId);

private:
    Task<> CacheModelsAsync(Task<Items> items) override;
    Task<> ReadCountsOfNewDay();
    Task<> UpdateCountsAsync(std::shared_ptr<MapNodeModel> node);
    /// The purchase stands, so a failure is only logged, and the counts are reloaded later.
    Task<> UpdateCountsAfterPurchase(std::shared_ptr<MapNodeModel> node, bool wasReset);

    const Gateway::ApiGatewayClient& _gateway;
    Gateway::ErrorHandlingHttpClient& _httpClient;
    IResourceFacade& _resources;
    const IDateTimeService& _clock;
    ILevelStateAnalytics* _analytics = nullptr;
    DateTime _countedDay; // the day of the counts; unset when they may be stale
};

} // namespace Korvane::Client
