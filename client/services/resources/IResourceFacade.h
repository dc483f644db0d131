#pragma once
#include "client/platform/analytics/AnalyticsEventSource.h"
#include "client/services/resources/ResourceModel.h"

namespace Korvane::Client {

/// A resource balance was set. Fired once per resource, even if the amount is unchanged.
struct PlayerResourceChangedSignal {
    std::shared_ptr<Model::PlayerResource> PlayerResource, PreviousPlayerResource; // the latter null the first time
    Client::AnalyticsEventSource AnalyticsEventSource{};
};

/// Gives all features access to the player's resources.
class IResourceFacade {
public:
    virtual ~IResourceFacade() = default;

    /// Returns a snapshot that is not updated later. Throws an ArgumentNullException for an unknown resource.
    virtual ResourceModel Get(const std::string& resourceId) = 0;
    virtual std::vector<ResourceModel> GetAll() = 0;
    virtual ResourceModel SoftCurrencyResource() = 0;
    virtual ResourceModel PlayerExperienceResource() = 0;
    virtual ResourceModel XpPotionResource() = 0;

    /// Stores balances returned by the gateway and fires a change signal for each.
    virtual void UpdateWithResults(const std::vector<std::shared_ptr<PlayerResource>>& balances,
                                   AnalyticsEventSource source) = 0;

    std::vector<ResourceModel> GetRange(const std::vector<std::string>& resourceIds);
    bool CanWithdraw(const std::string& resourceId, std::int64_t amount) {
        return CanWithdraw(Get(resourceId), amount);
    }
    bool CanWithdraw(const ResourceModel& resource, std::int64_t amount) const { return resource.Amount() >= amount; }
};

} // namespace Korvane::Client
