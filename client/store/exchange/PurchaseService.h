#pragma once
#include "common/tasks/Task.h"
#include "model/store/Purchases.h"

namespace Korvane::Gateway {
class ApiGatewayClient;
}

namespace Korvane::Client {
using namespace Common;
class IDateTimeService;
class IPlayerProfileService;
class IResourceFacade;

/// One resource bought with another, at a price that rises with each purchase of a day.
struct PurchaseModel {
    Model::CostTable Source;
    Model::ResourceQuantity Target;
    std::int64_t PurchaseCount = 0;

    /// Of the next purchase; none when all of today's are made.
    std::optional<int> GetCurrentSourceAmount() const;
};

class PurchaseService : public Service {
public:
    PurchaseService(const Gateway::ApiGatewayClient& gateway, IResourceFacade& resources,
                    IPlayerProfileService& profile, const IDateTimeService& clock)
        : _gateway(gateway), _resources(resources), _profile(profile), _clock(clock) {}

    /// Needs the player's profile.
    Task<> Initialize(std::shared_ptr<const Model::PurchaseConfig> config);
    /// Reads the counts again if they are those of an earlier day. Ask before you show a price, or that there is none.
    Task<> UpdateCountsOfNewDayAsync();
    /// The first that takes the one and sells the other; an empty id stands for any. Null when there is none.
    std::shared_ptr<PurchaseModel> Get(const std::string& sourceResourceId, const std::string& targetResourceId) const;
    bool CanPurchase(const PurchaseModel& exchange) const;
    /// Does nothing when the player can't pay.
    Task<> Purchase(std::shared_ptr<PurchaseModel> exchange);

private:
    const Gateway::ApiGatewayClient& _gateway;
    IResourceFacade& _resources;
    IPlayerProfileService& _profile;
    const IDateTimeService& _clock;
    std::vector<std::shared_ptr<PurchaseModel>> _exchanges;
    DateTime _countedDay; // midnight of the player's day to which the counts belong
};

} // namespace Korvane::Client
