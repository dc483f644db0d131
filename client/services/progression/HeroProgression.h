#pragma once
#include "client/services/analytics/IHeroAnalytics.h"
#include "client/services/resources/IResourceFacade.h"
#include "client/services/roster/CharacterModel.h"
#include "common/tasks/Task.h"
#include <map>

namespace Korvane::Gateway {
class ApiGatewayClient;
}

namespace Korvane::Client {

/// Base of the hero upgrades. Each checks the cost locally and then calls the gateway; only the response changes the
/// hero and the balances. A call for a hero whose upgrade is still running joins it, and pays nothing.
class HeroProgression : public Service {
public:
    HeroProgression(const Gateway::ApiGatewayClient& gateway, IResourceFacade& resources, IHeroAnalytics& analytics)
        : _gateway(gateway), _resources(resources), _analytics(analytics) {}
    virtual ~HeroProgression() = default;

protected:
    /// Returns the hero's running upgrade, or else starts one.
    Task<> JoinOrStart(const std::shared_ptr<CharacterModel>& hero) const {
        const auto last = _lastUpgrades.find(hero);
        if (last != _lastUpgrades.end() && !last->second.done()) return last->second;
        return _lastUpgrades.insert_or_assign(hero, Upgrade(hero)).first->second;
    }

    const Gateway::ApiGatewayClient& _gateway;
    IResourceFacade& _resources;
    IHeroAnalytics& _analytics;

private:
    virtual Task<> Upgrade(std::shared_ptr<CharacterModel> hero) const = 0;

    mutable std::map<std::shared_ptr<CharacterModel>, Task<>> _lastUpgrades;
};

} // namespace Korvane::Client
