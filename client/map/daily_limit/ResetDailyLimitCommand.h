#pragma once
#include "common/tasks/Task.h"
#include <string>

namespace Korvane::Client {
using namespace Common;
class DailyLimitResetCostProvider;
class MapNodeService;

/// Buys a node's daily plays back, behind a spinner.
class ResetDailyLimitCommand : public std::enable_shared_from_this<ResetDailyLimitCommand> {
public:
    ResetDailyLimitCommand(MapNodeService& mapNodeService, DailyLimitResetCostProvider& costProvider)
        : _mapNodeService(mapNodeService), _costProvider(costProvider) {}

    /// True if the node has plays afterwards. Nothing is paid if a new day has brought them back, or if the next reset
    /// doesn't cost `expectedCost`.
    Task<bool> ExecuteAsync(std::string dungeonNodeId, int expectedCost);

private:
    MapNodeService& _mapNodeService;
    const DailyLimitResetCostProvider& _costProvider;
};

} // namespace Korvane::Client
