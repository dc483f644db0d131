#pragma once
#include "common/tasks/Task.h"
#include "model/store/Merchant.h"

namespace Korvane::Gateway {
class ApiGatewayClient;
class ErrorHandlingHttpClient;
} // namespace Korvane::Gateway

namespace Korvane::Client {
using namespace Common;
class IResourceFacade;

/// Merchants with a separate stock for each player.
class MerchantService : public Service {
public:
    MerchantService(const Gateway::ApiGatewayClient& gateway, Gateway::ErrorHandlingHttpClient& httpClient,
                    IResourceFacade& resources)
        : _gateway(gateway), _httpClient(httpClient), _resources(resources) {}

    /// The stock of the merchant that accepts this currency.
    Task<Model::PlayerMerchant> GetByResourceIdAsync(std::string resourceId);
    /// The same when the player has not asked for it: a failure opens no connection dialog.
    Task<Model::PlayerMerchant> GetInBackground(std::string resourceId);
    /// Null for an unknown id.
    std::shared_ptr<const Model::Merchant> GetMerchant(const std::string& merchantId) const;
    /// In the merchant's currency.
    std::int64_t GetPrice(const Model::PlayerMerchantItem& item, const Model::Merchant& merchant) const;
    /// Returns an empty result if the player can't pay.
    Task<std::optional<Model::PlayerMerchantResult>> PurchaseAsync(std::shared_ptr<Model::PlayerMerchantItem> item,
                                                                   std::shared_ptr<const Model::Merchant> merchant);
    /// Buys a new stock. The caller must check that the player can pay.
    Task<Model::PlayerMerchantResult> Refresh(std::string merchantId);

private:
    const Gateway::ApiGatewayClient& _gateway;
    Gateway::ErrorHandlingHttpClient& _httpClient;
    IResourceFacade& _resources;
};

} // namespace Korvane::Client
