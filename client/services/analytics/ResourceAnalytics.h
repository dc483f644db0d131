/*
 * Declares the reporting of balance changes in two layers. The handler listens on the signal bus
 * and works out what changed, and `IResourceAnalytics` turns such a change into events. The
 * handler guards the whole step, while `ResourceAnalytics` has no guard of its own, so another
 * caller gets its exceptions.
 */
#pragma once
#include "client/services/analytics/IHeroAnalytics.h"
#include "client/services/analytics/ResourceEvents.h"
#include "common/container/Services.h"

namespace Common {
class ISignalBusAdapter;
}

namespace Korvane::Client {
class IAnalyticsAdapter;
class IResourceFacade;
struct PlayerResourceChangedSignal;

class IResourceAnalytics {
public:
    virtual ~IResourceAnalytics() = default;
    /// `resource` holds the balance after the change.
    virtual void LogResourceChanged(const ResourceModel& resource, ResourceChangeType changeType,
                                    CurrencyChangedCategory category, AnalyticsEventSource source) = 0;
};

class ResourceAnalytics : public IResourceAnalytics {
public:
    ResourceAnalytics(IAnalyticsAdapter& analytics, IHeroAnalytics& heroAnalytics)
        : _analytics(analytics), _heroAnalytics(heroAnalytics) {}
    void LogResourceChanged(const ResourceModel& resource, ResourceChangeType changeType,
                            CurrencyChangedCategory category, AnalyticsEventSource source) override;

private:
    IAnalyticsAdapter& _analytics;
    // Receives the changes of hero tokens, which need the hero as well as the resource.
    IHeroAnalytics& _heroAnalytics;
};

/// Reports every change of the player's balances.
class PlayerResourceAnalyticsHandler : public IInitializable {
public:
    PlayerResourceAnalyticsHandler(ISignalBusAdapter& signalBus, IResourceFacade& resources,
                                   IResourceAnalytics& analytics)
        : _signalBus(signalBus), _resources(resources), _analytics(analytics) {}
    // Has to be called once, as a second call would subscribe again.
    void Initialize() override;

private:
    void OnPlayerResourceChanged(const PlayerResourceChangedSignal& signal);
    // The references are borrowed and must outlive the handler.
    ISignalBusAdapter& _signalBus;
    // Supplies the model on which the old and new amounts are replayed.
    IResourceFacade& _resources;
    IResourceAnalytics& _analytics;
};

} // namespace Korvane::Client
