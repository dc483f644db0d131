#pragma once
#include "client/services/resources/IResourceFacade.h"
#include "common/container/Services.h"
#include "common/events/Event.h"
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
class PlayerResourceService;

struct ResourceCapChangedSignal {
    std::string ResourceId;
    std::int64_t Cap = 0;
};

struct ResourceTimeUntilRechargeChangedSignal {
    std::string ResourceId;
    std::optional<TimeSpan> Previous; // none the first time
    TimeSpan Current{};
};

/// Recharges time-based resources such as energy, and signals the time until the next recharge. Also empties those that
/// reset, or the player would pay with what the gateway has taken back.
class ResourceRechargerService : public ITickable, public Service {
public:
    ResourceRechargerService(const Gateway::ApiGatewayClient& gateway, IPlayerProfileService& profile,
                             PlayerResourceService& balances, const IDateTimeService& clock,
                             ISignalBusAdapter& signalBus);
    ~ResourceRechargerService() override;

    /// Needs the profile and the balances.
    Task<> InitializeAsync();
    void Tick() override;

    /// None when the resource is full.
    std::optional<TimeSpan> CalculateTimeUntilRecharge(const Resource& resource, const PlayerResource& balance) const;
    std::int64_t CalculateCap(const Resource& resource) const;

private:
    struct Rechargeable {
        std::shared_ptr<const Resource> resource;
        std::shared_ptr<PlayerResource> balance; // none before the player's first
        std::optional<TimeSpan> lastSignaledTime;
    };
    bool ShouldRecharge(const Resource& resource, const PlayerResource& balance) const;
    void Update(Rechargeable& rechargeable);
    void FireCapChanged(const Resource& resource) const;
    /// Logs exceptions from subscribers, so that they can't stop the recharging.
    template <class Signal> void FireSignal(const Signal& signal) const;
    void OnPlayerResourceChanged(const PlayerResourceChangedSignal& signal);

    static constexpr float UpdateInterval = 0.3f; // seconds
    const Gateway::ApiGatewayClient& _gateway;
    IPlayerProfileService& _profile;
    PlayerResourceService& _balances;
    const IDateTimeService& _clock;
    ISignalBusAdapter& _signalBus;
    Subscription _profileChanged;
    std::vector<Rechargeable> _rechargeables;
    float _sinceUpdate = 0;
};

} // namespace Korvane::Client
