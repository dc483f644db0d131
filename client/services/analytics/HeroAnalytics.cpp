/*
 * Turns hero unlocks, upgrades and token changes into analytics events. `Create` builds the common
 * hero event from the blueprint and, for an unlocked hero, from the player's own hero data; `Log`
 * or `LogAbilityUpgrade` then completes and sends it. Token changes take a second path through
 * `LogTokenChanged`, which describes the resource and not the hero.
 */
#include "client/services/analytics/HeroAnalytics.h"
#include "client/platform/analytics/IAnalyticsAdapter.h"
#include "client/services/resources/ResourceModel.h"
#include "client/services/roster/CharacterModel.h"
#include "common/checks/Checks.h"
#include "gateway/ApiGatewayClient.h"
#include "gateway/BlueprintClients.h"
#include "model/abilities/Ability.h"

namespace Korvane::Client {

// These four events differ only in their name and carry the default source.
void HeroAnalytics::LogHeroUnlocked(const CharacterModel& character) { Log("HeroUnlocked", character); }
void HeroAnalytics::LogLevelUpgrade(const CharacterModel& character) { Log("HeroLevelUpgrade", character); }
void HeroAnalytics::LogRankUpgrade(const CharacterModel& character) { Log("HeroRankUpgrade", character); }
void HeroAnalytics::LogAscensionUpgrade(const CharacterModel& character) { Log("HeroAscensionUpgrade", character); }

void HeroAnalytics::Log(const char* name, const CharacterModel& character, AnalyticsEventSource source) {
    // The event is built inside the callback, so an exception from `Create` falls under the guard
    // just as one from sending does.
    GuardAnalytics([&] {
        auto event = Create(character);
        event.Source = source;
        _analytics.LogEvent(name, event);
    });
}

void HeroAnalytics::LogAbilityUpgrade(const CharacterModel& character, const Guid& abilityId) {
    // Checked outside the guard, so an empty id is the caller's error and not an analytics
    // failure.
    VerifyNotEmpty(abilityId, "abilityId");
    GuardAnalytics([&] {
        auto event = Create(character);
        const auto ability = _gateway.Blueprints().AbilityRepository->Get(abilityId);
        // An ability the repository does not know still gives an event, only without `Context`.
        if (ability) event.Context = ability->Name;
        if (ability && character.IsUnlocked())
            event.AbilityLevel = character.PlayerCombatant.Value()->GetAbilityLevel(abilityId);
        _analytics.LogEvent("HeroAbilityUpgrade", event);
    });
}

void HeroAnalytics::LogHeroTokenConsumed(const CharacterModel&, const ResourceModel& resource,
                                         AnalyticsEventSource source) {
    LogTokenChanged(resource, ResourceChangeType::Spent, source);
}
void HeroAnalytics::LogHeroTokenReceived(const CharacterModel& character, const ResourceModel& resource,
                                         AnalyticsEventSource source) {
    // Receiving sends two events, spending only one. The token event goes first, so a resource
    // that is no hero token throws before either is sent.
    LogTokenChanged(resource, ResourceChangeType::Gained, source);
    Log("HeroTokenReceived", character, source);
}

void HeroAnalytics::LogTokenChanged(const ResourceModel& resource, ResourceChangeType changeType,
                                    AnalyticsEventSource source) {
    if (!IsHeroToken(*resource.Blueprint)) throw ArgumentException("The resource is no hero token.", "resourceModel");
    // `Value` is a magnitude and `ChangeType` gives the direction: a difference of -5 is sent as 5
    // with `Spent`.
    _analytics.LogEvent(TokenChangedEvent{.Id = resource.Blueprint->Id,
                                          .ChangeType = changeType,
                                          .Source = source,
                                          .Type = "hero_token",
                                          .Value = std::abs(resource.AmountChangedDiff())});
}

/// "Thump_2,Stew_1"
static std::string Describe(const OrderedMap<Guid, int>& levels, const Model::IReadOnlyAbilityRepository& abilities) {
    // Unknown abilities are skipped. The comma depends on the text so far and not on the position,
    // so an unknown first entry followed by Stew at level 1 gives "Stew_1".
    std::string text;
    for (const auto& [id, level] : levels)
        if (const auto ability = abilities.Get(id))
            text += (text.empty() ? "" : ",") + ability->Name + "_" + std::to_string(level);
    return text;
}

HeroEvent HeroAnalytics::Create(const CharacterModel& character) const {
    const auto& blueprint = *character.Blueprint;
    // Needs a blueprint with `HeroAttributes`, as `value()` throws without them. Both callers run
    // this inside the guard.
    HeroEvent event{.Category = std::string(NameOf(blueprint.HeroAttributes.value().Role)),
                    .Details = std::string(NameOf(blueprint.BaseColor)),
                    .Id = blueprint.Id.ToString(),
                    .Type = std::string(NameOf(blueprint.Race))};
    // A locked hero has no combatant to read, so its level, stars, tier and power stay 0.
    if (!character.IsUnlocked()) return event;
    const auto& hero = *character.PlayerCombatant.Value();
    event.ActiveAbility =
        Describe(hero.AbilityLevels.value_or(OrderedMap<Guid, int>()), *_gateway.Blueprints().AbilityRepository);
    event.HeroLevel = hero.Level;
    event.Star = hero.Stars;
    event.Tier = hero.AscensionTier;
    event.Value = int(hero.Power);
    return event;
}

} // namespace Korvane::Client
