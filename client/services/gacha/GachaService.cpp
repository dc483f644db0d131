#include "client/services/gacha/GachaService.h"
#include "client/services/resources/IResourceFacade.h"
#include "common/checks/Checks.h"
#include "common/lists/Lists.h"
#include "gateway/ApiGatewayClient.h"
#include "gateway/BlueprintClients.h"
#include "gateway/clients/StoreClients.h"
#include "model/resources/Loot.h"

namespace Korvane::Client {

GachaService::GachaService(const Gateway::ApiGatewayClient& gateway, IResourceFacade& resources)
    : ServiceBase(*gateway.Blueprints().GachaRepository), _gateway(gateway), _resources(resources) {}

Task<> GachaService::CacheModelsAsync(Task<Items> items) {
    for (const auto& blueprint : co_await items)
        if (!Find(blueprint->Id)) AddModel(blueprint->Id, std::make_shared<GachaModel>(blueprint));
}

std::shared_ptr<GachaModel> GachaService::GetGachaByName(const std::string& name) const {
    return FindOrNull(GetAll(), name, [](const auto& gacha) { return gacha->Blueprint->Name; });
}

Task<std::vector<Model::ResourceQuantity>> GachaService::PurchaseGachaAsync(std::shared_ptr<GachaModel> gacha) {
    const auto blueprint = VerifyNotNull(gacha, "model")->Blueprint;
    const auto result = co_await _gateway.Gacha().PurchaseAsync(blueprint->Id);
    _resources.UpdateWithResults(result.AffectedResources, blueprint->Cost.ResourceId == ResourceIds::SoftCurrency
                                                               ? AnalyticsEventSource::ScMysteryBox
                                                               : AnalyticsEventSource::HcMysteryBox);
    co_return result.Rewards;
}

} // namespace Korvane::Client
