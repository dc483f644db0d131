#pragma once
#include "client/foundation/state/ChangingValue.h"
#include "client/foundation/state/ServiceBase.h"
#include "model/map/Island.h"

namespace Korvane::Combat {
struct CombatResult;
}
namespace Korvane::Gateway {
class ApiGatewayClient;
}

namespace Korvane::Client {
using namespace Model;
class IDateTimeService;
class ILevelStateAnalytics;
class IResourceFacade;

/// A node of the map and what the player has done there.
struct MapNodeModel {
    std::shared_ptr<const MapNode> Blueprint;
    std::shared_ptr<MapNodeResolved> Resolved;             // null until the player has finished it
    ChangingValue<std::optional<int>> RemainingDailyCount; // plays left today; none without a limit
    int DailyResetCount = 0;                               // how often the plays of today were bought once more

    /// A node with all stars is won again without a battle.
    bool CanAutoLoot() const { return Resolved && Resolved->Rating == 3; }
};

/// The player's progress on the map. The node of a dungeon has the dungeon's id.
class MapNodeService : public ServiceBase<MapNode, std::string, MapNodeModel> {
public:
    MapNodeService(const Gateway::ApiGatewayClient& gateway, IResourceFacade& resources, const IDateTimeService& clock);

    void Initialize(ILevelStateAnalytics& analytics) { _analytics = &analytics; }
    /// Null for an unknown id, where `Get` fails.
    std::shared_ptr<MapNodeModel> Find(const std::string& nodeId) const { return Has(nodeId) ? Get(nodeId) : nullptr; }
    bool CanAutoLoot(const std::string& nodeId) const { return Get(nodeId)->CanAutoLoot(); }

    /// Reads again what a won battle has changed.
    Task<> ResolveDungeon(std::string nodeId);
    /// Opens a gate or loots a chest.
    Task<> Resolve(std::string nodeId);
    /// Wins the dungeon so many times without a battle.
    Task<Combat::CombatResult> QuickLootAsync(std::string nodeId, int numTimes);
    /// Buys today's plays once more.
    Task<> ResetDailyCountAsync(std::string nodeId);

    Task<> UpdateResolvedAsync(std::shared_ptr<MapNodeModel> node);
    Task<> UpdateRemainingDailyCountAsync(std::shared_ptr<MapNodeModel> node);
    Task<> UpdateDailyResetCountAsync(std::shared_ptr<MapNodeModel> node);
    /// Reads the counts again if they are those of an earlier day, or could not be read after a purchase. Ask before
    /// you tell the player that a node is used up.
    Task<> UpdateCountsOfNewDayAsync();

private:
    Task<> CacheModelsAsync(Task<Items> items) override;
    /// A purchase has succeeded, whatever becomes of the counts: their failure is logged, and they are read later.
    Task<> EndPurchase(Task<> newCounts);

    const Gateway::ApiGatewayClient& _gateway;
    IResourceFacade& _resources;
    const IDateTimeService& _clock;
    ILevelStateAnalytics* _analytics = nullptr;
    DateTime _countedDay; // midnight of the day to which the counts belong; none when one may be wrong
};

} // namespace Korvane::Client
