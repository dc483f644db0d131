#pragma once
#include "client/heroes/resources/IResourceFacade.h"
#include "common/tasks/Task.h"

namespace Common {
class ISignalBusAdapter;
}
namespace Korvane::Gateway {
class ApiGatewayClient;
}

namespace Korvane::Client {
class IDateTimeService;
class IPlayerProfileService;

/// The player's balances as the gateway last told them.
class PlayerResourceService : public Service {
public:
    PlayerResourceService(const Gateway::ApiGatewayClient& gateway, IPlayerProfileService& profile,
                          const IDateTimeService& clock, ISignalBusAdapter& signalBus)
        : _gateway(gateway), _profile(profile), _clock(clock), _signalBus(signalBus) {}

    Task<> CacheAllAsync();
    /// Null when the player has never had any.
    std::shared_ptr<PlayerResource> Get(const std::string& resourceId) const;
    std::vector<std::shared_ptr<PlayerResource>> GetAll() const;
    bool CanWithdraw(const std::string& resourceId, std::int64_t amount) const;

    /// In the given order, each announced before the next. Who fails to listen is logged and holds up nobody.
    void UpdateWithResults(const std::vector<std::shared_ptr<PlayerResource>>& balances, AnalyticsEventSource source);
    /// Adds what the balance has gained by waiting. Returns the same object when that is nothing.
    std::shared_ptr<PlayerResource> UpdateRechargeablePlayerResource(const std::shared_ptr<PlayerResource>& balance);

private:
    const Gateway::ApiGatewayClient& _gateway;
    IPlayerProfileService& _profile;
    const IDateTimeService& _clock;
    ISignalBusAdapter& _signalBus;
    OrderedMap<std::string, std::shared_ptr<PlayerResource>> _balances;
};

} // namespace Korvane::Client
