#include "client/services/resources/ResourceFacade.h"
#include "client/services/profile/IPlayerProfileService.h"
#include "client/services/resources/PlayerResourceService.h"
#include "common/checks/Checks.h"
#include "common/data/ConfigHandler.h"
#include "gateway/ApiGatewayClient.h"
#include "gateway/BlueprintClients.h"
#include "gateway/clients/StoreClients.h"

namespace Korvane::Client {

std::vector<ResourceModel> IResourceFacade::GetRange(const std::vector<std::string>& resourceIds) {
    std::vector<ResourceModel> models;
    for (const auto& id : resourceIds) models.push_back(Get(id));
    return models;
}

ResourceModel ResourceFacade::Get(const std::string& resourceId) {
    return ModelOf(VerifyNotNull(_gateway.Blueprints().ResourceRepository->Get(resourceId), "resource"));
}

std::vector<ResourceModel> ResourceFacade::GetAll() {
    std::vector<ResourceModel> models;
    for (auto& blueprint : _gateway.Blueprints().ResourceRepository->GetAll())
        models.push_back(ModelOf(std::move(blueprint)));
    return models;
}

ResourceModel ResourceFacade::ModelOf(std::shared_ptr<const Resource> blueprint) const {
    const auto cap = _gateway.BalanceUpdater().GetCap(*blueprint, _profile.Model().Player());
    auto balance = _balances.Get(blueprint->Id);
    return {std::move(blueprint), std::move(balance), cap};
}

void ResourceFacade::UpdateWithResults(const std::vector<std::shared_ptr<PlayerResource>>& balances,
                                       AnalyticsEventSource source) {
    _balances.UpdateWithResults(balances, source);
}

const PlayerResourceConfig& ResourceFacade::Config() {
    if (!_config) _config = _gateway.ConfigHandler().Get<PlayerResourceConfig>();
    return *_config;
}

} // namespace Korvane::Client
