#include "client/services/nodes/MapNodeService.h"
#include "client/foundation/time/IDateTimeService.h"
#include "client/services/analytics/ILevelStateAnalytics.h"
#include "client/services/resources/IResourceFacade.h"
#include "combat_engine/recording/CombatResult.h"
#include "common/lists/Lists.h"
#include "common/tasks/Waits.h"
#include "gateway/ApiGatewayClient.h"
#include "gateway/BlueprintClients.h"
#include "gateway/ErrorHandlingHttpClient.h"
#include "gateway/clients/CombatClients.h"
#include "gateway/clients/MapNodeClient.h"

namespace Korvane::Client {

MapNodeService::MapNodeService(const Gateway::ApiGatewayClient& gateway, Gateway::ErrorHandlingHttpClient& httpClient,
                               IResourceFacade& resources, const IDateTimeService& clock)
    : ServiceBase(*gateway.Blueprints().MapNodeRepository), _gateway(gateway), _httpClient(httpClient),
      _resources(resources), _clock(clock) {}

using Counts = OrderedMap<std::string, int>;

static int CountOf(const std::string& nodeId, const Counts& counts) {
    const auto* count = counts.Get(nodeId);
    return count ? *count : 0;
}

static std::optional<int> GetRemainingDailyCount(const MapNode& node, const Counts& counts) {
    return node.DailyLimit ? std::optional(*node.DailyLimit - CountOf(node.Id, counts)) : std::nullopt;
}

Task<> MapNodeService::CacheModelsAsync(Task<Items> items) {
    const auto& client = _gateway.MapNode();
    const auto day = _clock.CurrentUtcTime().Date();
    const auto resolved = client.GetAllResolvedAsync();
    const auto counts = client.GetAllDailyCountsAsync(), resets = client.GetAllDailyResetCountsAsync();
    co_await WhenAll({items, resolved, counts, resets});
    _countedDay = day;
    const auto finished = resolved.Result();
    for (const auto& blueprint : items.Result()) {
        const auto record = FindOrNull(finished, blueprint->Id, &MapNodeResolved::MapNodeId);
        AddModel(blueprint->Id,
                 std::make_shared<MapNodeModel>(blueprint, record, GetRemainingDailyCount(*blueprint, counts.Result()),
                                                CountOf(blueprint->Id, resets.Result())));
    }
}

Task<> MapNodeService::ResolveDungeon(std::string nodeId) {
    const auto node = Get(nodeId);
    co_await UpdateResolvedAsync(node);
    co_await UpdateRemainingDailyCountAsync(node);
}

Task<> MapNodeService::Resolve(std::string nodeId) {
    const auto type = Get(nodeId)->Blueprint->Type;
    std::vector<std::shared_ptr<PlayerResource>> balances;
    if (type == MapNodeType::Gate) balances = co_await _gateway.MapNode().UnlockGateAsync(AsGuid(nodeId));
    if (type == MapNodeType::Chest)
        balances = (co_await _gateway.MapNode().LootChestAsync(AsGuid(nodeId))).AffectedResources;
    _resources.UpdateWithResults(balances, AnalyticsEventSource::None);
    co_await ResolveDungeon(nodeId);
}

Task<> MapNodeService::UpdateResolvedAsync(std::shared_ptr<MapNodeModel> node) {
    const auto resolved = co_await _gateway.MapNode().GetAllResolvedAsync();
    if (const auto record = FindOrNull(resolved, node->Blueprint->Id, &MapNodeResolved::MapNodeId))
        node->Resolved = record;
}

Task<> MapNodeService::UpdateRemainingDailyCountAsync(std::shared_ptr<MapNodeModel> node) {
    if (!node->Blueprint->DailyLimit) co_return;
    const int count = co_await _gateway.MapNode().GetDailyCountAsync(node->Blueprint->Id);
    node->RemainingDailyCount.Set(*node->Blueprint->DailyLimit - count);
}

Task<> MapNodeService::UpdateDailyResetCountAsync(std::shared_ptr<MapNodeModel> node) {
    node->DailyResetCount = co_await _gateway.MapNode().GetDailyResetCountAsync(node->Blueprint->Id);
}

Task<> MapNodeService::UpdateCountsOfNewDayAsync() {
    const auto day = _clock.CurrentUtcTime().Date();
    if (day != _countedDay)
        co_await TryAwait(ReadCountsOfNewDay(day), "[MapNodeService] The daily counts could not be read");
}

Task<> MapNodeService::ReadCountsOfNewDay(DateTime day) {
    const auto& client = _gateway.MapNode();
    const auto [resets, counts] = co_await _httpClient.RunInBackground(
        [&client] { return std::pair(client.GetAllDailyResetCounts(), client.GetAllDailyCounts()); });
    for (const auto& node : GetAll()) {
        node->DailyResetCount = CountOf(node->Blueprint->Id, resets);
        node->RemainingDailyCount.Set(GetRemainingDailyCount(*node->Blueprint, counts));
    }
    // A new day begins with plays left everywhere. Otherwise the gateway still counts the old one.
    const bool isNewDay = _countedDay != DateTime();
    if (!isNewDay || std::ranges::all_of(GetAll(), &MapNodeModel::HasPlaysLeft)) _countedDay = day;
}

Task<> MapNodeService::VerifyNoPlaysLeftAsync(std::string nodeId) {
    co_await UpdateCountsOfNewDayAsync();
    const auto node = Get(nodeId);
    if (!node->HasPlaysLeft()) co_await UpdateCountsAsync(node);
}

Task<> MapNodeService::UpdateCountsAsync(std::shared_ptr<MapNodeModel> node) {
    co_await WhenAll({UpdateRemainingDailyCountAsync(node), UpdateDailyResetCountAsync(node)});
}

Task<Combat::CombatResult> MapNodeService::QuickLootAsync(std::string nodeId, int numTimes) {
    const auto node = Get(nodeId);
    auto result = co_await _gateway.Combat().QuickCombatAsync(nodeId, numTimes);
    _resources.UpdateWithResults(result.Loot.AffectedResources, AnalyticsEventSource::QuickLoot);
    for (int i = 0; i < numTimes; ++i) {
        _analytics->LogLevelStarted(true);
        _analytics->LogLevelFinished(true, LevelStateEventOutCome::Win, {});
    }
    co_await UpdateCountsAfterPurchase(node);
    co_return result;
}

Task<> MapNodeService::ResetDailyCountAsync(std::string nodeId) {
    const auto node = Get(nodeId);
    _resources.UpdateWithResults({co_await _gateway.MapNode().ResetDailyLimitAsync(nodeId)},
                                 AnalyticsEventSource::ResetDailyLimit);
    co_await UpdateCountsAfterPurchase(node);
}

Task<> MapNodeService::UpdateCountsAfterPurchase(std::shared_ptr<MapNodeModel> node) {
    try {
        const auto [plays, resets] =
            co_await _httpClient.RunInBackground([&client = _gateway.MapNode(), id = node->Blueprint->Id] {
                return std::pair(client.GetDailyCount(id), client.GetDailyResetCount(id));
            });
        if (const auto limit = node->Blueprint->DailyLimit) node->RemainingDailyCount.Set(*limit - plays);
        node->DailyResetCount = resets;
    } catch (...) {
        LogFailure("[MapNodeService] The counts of a node could not be read", std::current_exception());
        _countedDay = {}; // stale counts could make the player pay twice
    }
}

} // namespace Korvane::Client
