/*
 * Lets game code report what happens to a hero without knowing how the events are built or sent.
 */
#pragma once
#include "client/platform/analytics/AnalyticsEventSource.h"
#include "common/numbers/Guid.h"

namespace Korvane::Client {
class CharacterModel;
class ResourceModel;

class IHeroAnalytics {
public:
    virtual ~IHeroAnalytics() = default;
    // `abilityId` must not be empty; `HeroAnalytics` verifies it.
    virtual void LogAbilityUpgrade(const CharacterModel& character, const Guid& abilityId) = 0;
    virtual void LogAscensionUpgrade(const CharacterModel& character) = 0;
    virtual void LogHeroUnlocked(const CharacterModel& character) = 0;
    virtual void LogLevelUpgrade(const CharacterModel& character) = 0;
    virtual void LogRankUpgrade(const CharacterModel& character) = 0;
    // The method called tells the direction. The amount comes from the resource's last change, so
    // `resource` must already hold the new balance.
    virtual void LogHeroTokenConsumed(const CharacterModel& character, const ResourceModel& resource,
                                      AnalyticsEventSource source) = 0;
    virtual void LogHeroTokenReceived(const CharacterModel& character, const ResourceModel& resource,
                                      AnalyticsEventSource source) = 0;
};

} // namespace Korvane::Client
