#pragma once
#include "client/heroes/resources/ResourceModel.h"
#include "client/platform/analytics/GameAnalytics.h"

namespace Korvane::Client {

/// The balance of a resource has been set. Fired for each one, also when it is as high as before.
struct PlayerResourceChangedSignal {
    std::shared_ptr<Model::PlayerResource> PlayerResource, PreviousPlayerResource; // the latter null the first time
    Client::AnalyticsEventSource AnalyticsEventSource{};
};

/// What the player has, for all features.
class IResourceFacade {
public:
    virtual ~IResourceFacade() = default;

    /// A new model each time, for nothing updates one. Throws an ArgumentNullException for an unknown resource.
    virtual ResourceModel Get(const std::string& resourceId) = 0;
    virtual std::vector<ResourceModel> GetAll() = 0;
    virtual ResourceModel SoftCurrencyResource() = 0;
    virtual ResourceModel PlayerExperienceResource() = 0;
    virtual ResourceModel XpPotionResource() = 0;

    /// Takes over balances that the gateway has returned, and tells everybody who shows them.
    virtual void UpdateWithResults(const std::vector<std::shared_ptr<PlayerResource>>& balances,
                                   AnalyticsEventSource source) = 0;

    std::vector<ResourceModel> GetRange(const std::vector<std::string>& resourceIds);
    bool CanWithdraw(const std::string& resourceId, std::int64_t amount) { return Get(resourceId).Amount() >= amount; }
};

} // namespace Korvane::Client
