#pragma once
#include "client/services/resources/ResourceModel.h"

namespace Korvane::Model {
struct ResetDailyLimitConfig;
}

namespace Korvane::Client {
class IResourceFacade;
class MapNodeService;

/// The prices of buying a node's daily plays back. Each reset of a day has a price of its own.
class DailyLimitResetCostProvider {
public:
    DailyLimitResetCostProvider(std::shared_ptr<const ResetDailyLimitConfig> config, MapNodeService& mapNodeService,
                                IResourceFacade& resourceFacade)
        : _config(std::move(config)), _mapNodeService(mapNodeService), _resourceFacade(resourceFacade) {}

    /// The price of the next reset; none when all of today's have been bought.
    std::optional<int> Get(const std::string& dungeonNodeId) const;
    bool HasDoneMaximumResets(const std::string& dungeonNodeId) const { return !Get(dungeonNodeId); }
    ResourceModel GetCostResource() const;

private:
    const std::shared_ptr<const ResetDailyLimitConfig> _config;
    const MapNodeService& _mapNodeService;
    IResourceFacade& _resourceFacade;
};

} // namespace Korvane::Client
