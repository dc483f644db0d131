/*
 * Reads merchants and their stock through the gateway, works out prices, and carries out purchases
 * and paid refreshes. Both spending calls take the same path: await the request, pass the affected
 * resources to the resource facade, then return the result. A caller that draws the returned stock
 * does so after the balances were updated.
 */
#include "client/store/merchant/MerchantService.h"
#include "client/services/resources/IResourceFacade.h"
#include "common/checks/Checks.h"
#include "gateway/ApiGatewayClient.h"
#include "gateway/BlueprintClients.h"
#include "gateway/ErrorHandlingHttpClient.h"
#include "gateway/clients/StoreClients.h"

namespace Korvane::Client {

Task<Model::PlayerMerchant> MerchantService::GetByResourceIdAsync(std::string resourceId) {
    return _gateway.PlayerMerchant().GetByResourceIdAsync(resourceId);
}

Task<Model::PlayerMerchant> MerchantService::GetInBackground(std::string resourceId) {
    // The lambda holds its own copy of resourceId, so it does not depend on the parameter
    // outliving this call.
    return _httpClient.RunInBackground([=, this] { return _gateway.PlayerMerchant().GetByResourceId(resourceId); });
}

std::shared_ptr<const Model::Merchant> MerchantService::GetMerchant(const std::string& merchantId) const {
    return _gateway.Blueprints().MerchantRepository->Get(merchantId);
}

std::int64_t MerchantService::GetPrice(const Model::PlayerMerchantItem& item, const Model::Merchant& merchant) const {
    const auto resource = _resources.Get(item.ResourceQuantity.ResourceId);
    // Widened before multiplying: 50,000 pieces at 50,000 each cost 2,500,000,000, which is more
    // than a 32-bit integer holds.
    return std::int64_t(item.ResourceQuantity.Quantity) *
           resource.Blueprint->GetCostInCurrency(merchant.CurrencyResourceId);
}

Task<std::optional<Model::PlayerMerchantResult>>
MerchantService::PurchaseAsync(std::shared_ptr<Model::PlayerMerchantItem> item,
                               std::shared_ptr<const Model::Merchant> merchant) {
    VerifyNotNull(item, "item");
    VerifyNotNull(merchant, "merchant");
    // Checked against the known balance first, so an unaffordable purchase sends no request.
    if (!_resources.CanWithdraw(merchant->CurrencyResourceId, GetPrice(*item, *merchant))) co_return std::nullopt;
    auto result = co_await _gateway.PlayerMerchant().PurchaseAsync(merchant->Id, item->Id);
    _resources.UpdateWithResults(result.AffectedResources, AnalyticsEventSource::MerchantShop);
    co_return result;
}

Task<Model::PlayerMerchantResult> MerchantService::Refresh(std::string merchantId) {
    auto result = co_await _gateway.PlayerMerchant().RefreshAsync(merchantId);
    _resources.UpdateWithResults(result.AffectedResources, AnalyticsEventSource::None);
    co_return result;
}

} // namespace Korvane::Client
