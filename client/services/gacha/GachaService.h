#pragma once
#include "client/foundation/state/ServiceBase.h"
#include "model/resources/Resource.h"
#include "model/store/Purchases.h"

namespace Korvane::Gateway {
class ApiGatewayClient;
}

namespace Korvane::Client {
class IResourceFacade;

struct GachaModel {
    std::shared_ptr<const Model::Gacha> Blueprint;
};

/// Paid draws from a loot table.
class GachaService : public ServiceBase<Model::Gacha, std::string, GachaModel> {
public:
    GachaService(const Gateway::ApiGatewayClient& gateway, IResourceFacade& resources);

    /// Null when there is none.
    std::shared_ptr<GachaModel> GetGachaByName(const std::string& name) const;
    /// Draws once and returns what was won. The caller must check that the player can pay.
    Task<std::vector<Model::ResourceQuantity>> PurchaseGachaAsync(std::shared_ptr<GachaModel> gacha);

private:
    Task<> CacheModelsAsync(Task<Items> items) override;
    const Gateway::ApiGatewayClient& _gateway;
    IResourceFacade& _resources;
};

} // namespace Korvane::Client
