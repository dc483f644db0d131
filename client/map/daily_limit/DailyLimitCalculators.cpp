/*
 * Counts the battles a player may fight now by taking the lowest of several limits. The composite
 * asks each calculator it was given, so one that returns 0 holds the result at 0 or below.
 */
#include "client/map/daily_limit/DailyLimitCalculators.h"
#include "client/services/dungeons/DungeonService.h"
#include "client/services/nodes/MapNodeService.h"
#include "client/services/resources/IResourceFacade.h"
#include "common/checks/Checks.h"
#include <limits>

namespace Korvane::Client {

int RemainingDailyLimitCalculator::Calculate(const std::string& dungeonNodeId) const {
    const auto node = _mapNodeService.Get(VerifyNotEmpty(dungeonNodeId, "dungeonNodeId"));
    return node->RemainingDailyCount.Value().value_or(DefaultDailyCount);
}

int AffordedDailyLimitCalculator::Calculate(const std::string& dungeonNodeId) const {
    const auto cost = _dungeonService.Get(VerifyNotEmpty(dungeonNodeId, "dungeonNodeId"))->Blueprint->Cost;
    // Also keeps the division below from dividing by zero.
    if (cost.ResourceAmount == 0) return 0;
    // With 50 of the resource and a price of 12, this comes to 4 battles.
    const auto battles = _resourceFacade.Get(cost.ResourceId).Amount() / cost.ResourceAmount;
    return int(std::min<std::int64_t>(battles, std::numeric_limits<int>::max()));
}

CompositeDailyLimitCalculator::CompositeDailyLimitCalculator(
    std::vector<std::shared_ptr<IDailyLimitCalculator>> calculators)
    : _calculators(VerifyNotEmpty(calculators, "calculators")) {}

int CompositeDailyLimitCalculator::Calculate(const std::string& dungeonNodeId) const {
    // Gives way to the first lower result. The constructor checks for an empty list, which would
    // leave this value as the answer.
    int battles = std::numeric_limits<int>::max();
    for (const auto& calculator : _calculators) battles = std::min(battles, calculator->Calculate(dungeonNodeId));
    return battles;
}

} // namespace Korvane::Client
