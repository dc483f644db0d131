/*
 * Declares the hero analytics that send their events through an `IAnalyticsAdapter`. The unlock
 * and upgrade methods rely on `Create` for the shared hero fields, while the token methods rely on
 * `LogTokenChanged`. The object keeps no state between calls, so they may come in any order.
 */
#pragma once
#include "client/services/analytics/HeroEvents.h"
#include "client/services/analytics/IHeroAnalytics.h"
#include "client/services/analytics/ResourceEvents.h"

namespace Korvane::Gateway {
class ApiGatewayClient;
}

namespace Korvane::Client {
class IAnalyticsAdapter;

class HeroAnalytics : public IHeroAnalytics {
public:
    HeroAnalytics(IAnalyticsAdapter& analytics, const Gateway::ApiGatewayClient& gateway)
        : _analytics(analytics), _gateway(gateway) {}

    void LogAbilityUpgrade(const CharacterModel& character, const Guid& abilityId) override;
    void LogAscensionUpgrade(const CharacterModel& character) override;
    void LogHeroUnlocked(const CharacterModel& character) override;
    void LogLevelUpgrade(const CharacterModel& character) override;
    void LogRankUpgrade(const CharacterModel& character) override;
    void LogHeroTokenConsumed(const CharacterModel& character, const ResourceModel& resource,
                              AnalyticsEventSource source) override;
    void LogHeroTokenReceived(const CharacterModel& character, const ResourceModel& resource,
                              AnalyticsEventSource source) override;

private:
    void Log(const char* name, const CharacterModel& character, AnalyticsEventSource source = {});
    HeroEvent Create(const CharacterModel& character) const;
    // Throws if the resource is no hero token, and does not guard itself.
    void LogTokenChanged(const ResourceModel& resource, ResourceChangeType changeType, AnalyticsEventSource source);

    // Both references are borrowed, so the adapter and the gateway must outlive this object.
    IAnalyticsAdapter& _analytics;
    // Supplies the ability blueprints that turn ability ids into names.
    const Gateway::ApiGatewayClient& _gateway;
};

} // namespace Korvane::Client
