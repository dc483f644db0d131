#pragma once
#include "common/tasks/Task.h"
#include "model/store/Purchases.h"

namespace Korvane::Gateway {
class ApiGatewayClient;
class ErrorHandlingHttpClient;
} // namespace Korvane::Gateway

namespace Korvane::Client {
using namespace Common;
class IResourceFacade;

/// One resource bought with another, at a price that rises with each purchase of a day.
struct PurchaseModel {
    Model::CostTable Source;
    Model::ResourceQuantity Target;
    std::int64_t PurchaseCount = 0;

    /// The price of the next purchase; empty once the daily limit is reached.
    std::optional<int> GetCurrentSourceAmount() const;
};

class PurchaseService : public Service {
public:
    PurchaseService(const Gateway::ApiGatewayClient& gateway, Gateway::ErrorHandlingHttpClient& httpClient,
                    IResourceFacade& resources)
        : _gateway(gateway), _httpClient(httpClient), _resources(resources) {}

    /// Counts that can't be read are 0 until `UpdateCountAsync`.
    Task<> Initialize(std::shared_ptr<const Model::PurchaseConfig> config);
    /// Reads today's number of purchases again. Await it before showing the price: the gateway's day may have changed.
    Task<> UpdateCountAsync(std::shared_ptr<PurchaseModel> exchange);
    /// The first exchange from the source to the target resource; an empty id matches any. Null if there is none.
    std::shared_ptr<PurchaseModel> Get(const std::string& sourceResourceId, const std::string& targetResourceId) const;
    static bool ExchangeModelMatches(const PurchaseModel& exchange, const std::string& sourceResourceId,
                                     const std::string& targetResourceId) {
        return exchange.Source.ResourceId == sourceResourceId && exchange.Target.ResourceId == targetResourceId;
    }
    bool CanPurchase(const PurchaseModel& exchange) const;
    /// Does nothing when the player can't pay. Every call is charged, so disable the button while one is running.
    Task<> Purchase(std::shared_ptr<PurchaseModel> exchange);

private:
    const Gateway::ApiGatewayClient& _gateway;
    Gateway::ErrorHandlingHttpClient& _httpClient;
    IResourceFacade& _resources;
    std::vector<std::shared_ptr<PurchaseModel>> _exchanges;
};

} // namespace Korvane::Client
