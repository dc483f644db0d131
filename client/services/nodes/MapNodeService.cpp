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
    const auto resolved = _gateway.MapNode().GetAllResolvedAsync();
    co_await WhenAll({items, resolved});
    for (const auto& blueprint : items.Result()) {
        const auto record = FindOrNull(resolved.Result(), blueprint->Id, &MapNodeResolved::MapNodeId);
        AddModel(blueprint->Id, std::make_shared<MapNodeModel>(blueprint, record, blueprint->DailyLimit));
    }
    co_await UpdateCountsOfNewDayAsync();
}

Task<> MapNodeService::ResolveDungeon(std::string nodeId) {
    const auto node = Get(nodeId);
    const auto limit = node->Blueprint->DailyLimit;
    const auto [resolved, plays] =
        co_await _httpClient.RunSilently([&client = _gateway.MapNode(), id = node->Blueprint->Id, limit] {
            return std::pair(client.GetAllResolved(), limit ? client.GetDailyCount(id) : 0);
        });
    if (const auto record = FindOrNull(resolved, nodeId, &MapNodeResolved::MapNodeId)) node->Resolved = record;
    if (limit) node->RemainingDailyCount.Set(*limit - plays);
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

Task<> MapNodeService::UpdateRemainingDailyCountAsync(std::shared_ptr<MapNodeModel> node) {
    if (!node->Blueprint->DailyLimit) co_return;
    const int count = co_await _gateway.MapNode().GetDailyCountAsync(node->Blueprint->Id);
    node->RemainingDailyCount.Set(*node->Blueprint->DailyLimit - count);
}

Task<> MapNodeService::UpdateDailyResetCountAsync(std::shared_ptr<MapNodeModel> node) {
    node->DailyResetCount = co_await _gateway.MapNode().GetDailyResetCountAsync(node->Blueprint->Id);
}

Task<> MapNodeService::UpdateCountsOfNewDayAsync() {
    if (_clock.CurrentUtcTime().Date() != _countedDay)
        co_await TryAwait(ReadCountsOfNewDay(), "[MapNodeService] The daily counts could not be read");
}

Task<> MapNodeService::ReadCountsOfNewDay() {
    const auto asked = _clock.CurrentUtcTime();
    const auto& client = _gateway.MapNode();
    const auto [resets, counts] = co_await _httpClient.RunInBackground(
        [&client] { return std::pair(client.GetAllDailyResetCounts(), client.GetAllDailyCounts()); });
    for (const auto& node : GetAll()) {
        node->DailyResetCount = CountOf(node->Blueprint->Id, resets);
        node->RemainingDailyCount.Set(GetRemainingDailyCount(*node->Blueprint, counts));
    }
    // Just after midnight the gateway may still count the old day, in which places may be used up.
    const bool isCertain = asked.TimeOfDay() > std::chrono::minutes(1);
    if (isCertain || std::ranges::all_of(GetAll(), &MapNodeModel::HasPlaysLeft)) _countedDay = asked.Date();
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
    co_await UpdateCountsAfterPurchase(node, false);
    co_return result;
}

Task<> MapNodeService::ResetDailyCountAsync(std::string nodeId) {
    const auto node = Get(nodeId);
    _resources.UpdateWithResults({co_await _gateway.MapNode().ResetDailyLimitAsync(nodeId)},
                                 AnalyticsEventSource::ResetDailyLimit);
    co_await UpdateCountsAfterPurchase(node, true);
}

Task<> MapNodeService::UpdateCountsAfterPurchase(std::shared_ptr<MapNodeModel> node, bool wasReset) {
    const auto limit = node->Blueprint->DailyLimit;
    if (!limit && !wasReset) co_return;
    try {
        const auto [plays, resets] =
            co_await _httpClient.RunSilently([&client = _gateway.MapNode(), id = node->Blueprint->Id, limit, wasReset] {
                return std::pair(limit ? client.GetDailyCount(id) : 0, wasReset ? client.GetDailyResetCount(id) : 0);
            });
        if (limit) node->RemainingDailyCount.Set(*limit - plays);
        if (wasReset) node->DailyResetCount = resets;
    } catch (...) {
        LogFailure("[MapNodeService] The counts of a node could not be read", std::current_exception());
        _countedDay = {}; // stale counts could make the player pay twice
    }
}

} // namespace Korvane::Client
