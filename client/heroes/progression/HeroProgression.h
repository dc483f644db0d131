#pragma once
#include "client/heroes/resources/IResourceFacade.h"
#include "client/heroes/roster/CharacterModel.h"
#include "common/tasks/Task.h"

namespace Korvane::Gateway {
class ApiGatewayClient;
}

namespace Korvane::Client {

/// Base of the ways to raise a hero. Each checks here whether the player can pay and then asks the gateway; only its
/// answer changes the hero and the balances. Each call pays anew, so keep its button off while one runs.
class HeroProgression : public Service {
public:
    HeroProgression(const Gateway::ApiGatewayClient& gateway, IResourceFacade& resources, IHeroAnalytics& analytics)
        : _gateway(gateway), _resources(resources), _analytics(analytics) {}

protected:
    const Gateway::ApiGatewayClient& _gateway;
    IResourceFacade& _resources;
    IHeroAnalytics& _analytics;
};

} // namespace Korvane::Client
