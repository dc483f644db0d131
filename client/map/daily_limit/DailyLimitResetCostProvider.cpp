/*
 * Looks up what the next reset of a node costs and in which resource.
 */
#include "client/map/daily_limit/DailyLimitResetCostProvider.h"
#include "client/services/nodes/MapNodeService.h"
#include "client/services/resources/IResourceFacade.h"
#include "common/checks/Checks.h"
#include "model/store/Purchases.h"

namespace Korvane::Client {

std::optional<int> DailyLimitResetCostProvider::Get(const std::string& dungeonNodeId) const {
    // The number of resets already bought is the index of the next price: with prices 50 and 100,
    // a count of 1 gives 100 and a count of 2 gives none.
    const std::size_t count = _mapNodeService.Get(VerifyNotEmpty(dungeonNodeId, "dungeonNodeId"))->DailyResetCount;
    const auto& prices = _config->Costs.Amounts;
    return count < prices.size() ? std::optional(prices[count]) : std::nullopt;
}

ResourceModel DailyLimitResetCostProvider::GetCostResource() const {
    return _resourceFacade.Get(_config->Costs.ResourceId);
}

} // namespace Korvane::Client
