/*
 * Buys a reset only if the node still has no plays and the price is the one expected.
 */
#include "client/map/daily_limit/ResetDailyLimitCommand.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/screens/UiId.h"
#include "client/map/daily_limit/DailyLimitResetCostProvider.h"
#include "client/services/nodes/MapNodeService.h"
#include "common/checks/Checks.h"

namespace Korvane::Client {

Task<bool> ResetDailyLimitCommand::ExecuteAsync(std::string dungeonNodeId, int expectedCost) {
    const auto node = _mapNodeService.Get(VerifyNotEmpty(dungeonNodeId, "dungeonNodeId"));
    const UiBaseDisplay spinner(UiId::ShortSpinnerOverlay);
    co_await _mapNodeService.VerifyNoPlaysLeftAsync(dungeonNodeId);
    // Tested after the wait, since the check by the service may have changed the count.
    if (node->HasPlaysLeft()) co_return true;
    // An absent price differs from every number, so this also ends the command when no reset is
    // left.
    if (_costProvider.Get(dungeonNodeId) != expectedCost) co_return false;
    co_await _mapNodeService.ResetDailyCountAsync(dungeonNodeId);
    co_return true;
}

} // namespace Korvane::Client
