#pragma once
#include "client/platform/analytics/PlayerProfileEvent.h"

namespace Korvane::Client {
class IMetricsProvider;
class ISystemInfoAdapter;

/// Uses the `ServiceLocator` to avoid a dependency cycle: the player's services log analytics themselves.
class PlayerProfileEventFactory : public IPlayerProfileEventFactory {
public:
    PlayerProfileEventFactory(const IMetricsProvider& metricsProvider, const ISystemInfoAdapter& systemInfo)
        : _metricsProvider(metricsProvider), _systemInfo(systemInfo) {}
    PlayerProfileEvent Create() const override;

private:
    const IMetricsProvider& _metricsProvider;
    const ISystemInfoAdapter& _systemInfo;
};

} // namespace Korvane::Client
