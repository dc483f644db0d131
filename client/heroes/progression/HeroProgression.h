#pragma once
#include "client/heroes/resources/IResourceFacade.h"
#include "client/heroes/roster/CharacterModel.h"
#include "common/tasks/Task.h"
#include "client/heroes/analytics/IHeroAnalytics.h"
#include <map>

namespace Korvane::Gateway {
class ApiGatewayClient;
}

namespace Korvane::Client {

/// Base of the hero upgrades. Each checks the cost locally and then calls the gateway; only the response changes the
/// hero and the balances. Every call is charged, so disable the button while one is running.
class HeroProgression : public Service {
public:
    HeroProgression(const Gateway::ApiGatewayClient& gateway, IResourceFacade& resources, IHeroAnalytics& analytics)
        : _gateway(gateway), _resources(resources), _analytics(analytics) {}

protected:
    /// Returns the hero's running request, or else starts one.
    template <class Start> Task<> JoinOrStart(const CharacterModel& hero, Start start) const {
        const auto last = _lastRequests.find(&hero);
        if (last != _lastRequests.end() && !last->second.done()) return last->second;
        return _lastRequests.insert_or_assign(&hero, start()).first->second;
    }

    const Gateway::ApiGatewayClient& _gateway;
    IResourceFacade& _resources;
    IHeroAnalytics& _analytics;

private:
    mutable std::map<const CharacterModel*, Task<>> _lastRequests;
};

} // namespace Korvane::Client
