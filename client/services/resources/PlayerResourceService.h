#pragma once
#include "client/services/resources/IResourceFacade.h"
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

/// Caches the player's balances as last returned by the gateway.
class PlayerResourceService : public Service {
public:
    PlayerResourceService(const Gateway::ApiGatewayClient& gateway, IPlayerProfileService& profile,
                          const IDateTimeService& clock, ISignalBusAdapter& signalBus)
        : _gateway(gateway), _profile(profile), _clock(clock), _signalBus(signalBus) {}

    Task<> CacheAllAsync();
    /// Reads the balances again after a reply with changes was lost, and fires a signal for each that differs.
    Task<> ReloadAsync(AnalyticsEventSource source);
    /// Null when the player has never had any.
    std::shared_ptr<PlayerResource> Get(const std::string& resourceId) const;
    /// `Get` of each id, so some may be null.
    std::vector<std::shared_ptr<PlayerResource>> GetRange(const std::vector<std::string>& resourceIds) const;
    std::vector<std::shared_ptr<PlayerResource>> GetAll() const;
    bool CanWithdraw(const std::string& resourceId, std::int64_t amount) const {
        return CanWithdraw(Get(resourceId), amount);
    }
    /// False for a null balance.
    static bool CanWithdraw(const std::shared_ptr<PlayerResource>& balance, std::int64_t amount) {
        return balance && balance->Amount >= amount;
    }

    /// Stores each balance and fires its signal, in order. An exception in a subscriber is logged and stops nothing.
    void UpdateWithResults(const std::vector<std::shared_ptr<PlayerResource>>& balances, AnalyticsEventSource source);
    /// Adds the amount recharged since the last update. Returns the same object if nothing was added.
    std::shared_ptr<PlayerResource> UpdateRechargeablePlayerResource(const std::shared_ptr<PlayerResource>& balance);

private:
    const Gateway::ApiGatewayClient& _gateway;
    IPlayerProfileService& _profile;
    const IDateTimeService& _clock;
    ISignalBusAdapter& _signalBus;
    OrderedMap<std::string, std::shared_ptr<PlayerResource>> _balances;
};

} // namespace Korvane::Client
