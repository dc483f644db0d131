#include "client/services/exchange/PurchaseService.h"
#include "client/services/resources/IResourceFacade.h"
#include "gateway/ApiGatewayClient.h"
#include "gateway/ErrorHandlingHttpClient.h"
#include "gateway/clients/StoreClients.h"

namespace Korvane::Client {

std::optional<int> PurchaseModel::GetCurrentSourceAmount() const {
    const auto& amounts = Source.Amounts;
    const std::size_t count = PurchaseCount; // one below zero is past the end, too
    return count < amounts.size() ? std::optional(amounts[count]) : std::nullopt;
}

Task<> PurchaseService::Initialize(std::shared_ptr<const Model::PurchaseConfig> config) {
    for (const auto& [target, source] : config->PurchaseTables)
        _exchanges.push_back(std::make_shared<PurchaseModel>(source, target));
    try {
        for (const auto& exchange : _exchanges) {
            const auto result = co_await _httpClient.RunSilently([&client = _gateway.Purchase(), exchange] {
                return client.GetCurrentCount(exchange->Source.ResourceId, exchange->Target.ResourceId);
            });
            exchange->PurchaseCount = result.PurchaseCount;
        }
    } catch (...) {
        LogFailure("[PurchaseService] A count could not be read", std::current_exception());
    }
}

Task<> PurchaseService::UpdateCountAsync(std::shared_ptr<PurchaseModel> exchange) {
    const auto result =
        co_await _gateway.Purchase().GetCurrentCountAsync(exchange->Source.ResourceId, exchange->Target.ResourceId);
    exchange->PurchaseCount = result.PurchaseCount;
}

std::shared_ptr<PurchaseModel> PurchaseService::Get(const std::string& sourceResourceId,
                                                    const std::string& targetResourceId) const {
    for (const auto& exchange : _exchanges)
        if (ExchangeModelMatches(*exchange, sourceResourceId.empty() ? exchange->Source.ResourceId : sourceResourceId,
                                 targetResourceId.empty() ? exchange->Target.ResourceId : targetResourceId))
            return exchange;
    return nullptr;
}

bool PurchaseService::CanPurchase(const PurchaseModel& exchange) const {
    const auto price = exchange.GetCurrentSourceAmount();
    return price && _resources.CanWithdraw(exchange.Source.ResourceId, *price);
}

Task<> PurchaseService::Purchase(std::shared_ptr<PurchaseModel> exchange) {
    if (!CanPurchase(*exchange)) co_return;
    const auto result =
        co_await _gateway.Purchase().PurchaseAsync(exchange->Source.ResourceId, exchange->Target.ResourceId);
    exchange->PurchaseCount = result.PurchaseCount;
    _resources.UpdateWithResults(result.AffectedResources, AnalyticsEventSource::MerchantShop);
}

} // namespace Korvane::Client
