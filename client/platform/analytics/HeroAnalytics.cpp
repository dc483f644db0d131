/*
 * Turns hero changes into analytics events. The public methods choose an event name and pass the
 * hero to Log, which adds the blueprint's data and, for an unlocked hero, the player's progress.
 * An unlocked hero's event then goes through LogWithAbilities, which looks up ability names on a
 * worker before sending. Token changes take a shorter path through LogTokenChanged and carry no
 * hero data.
 */
#include "client/platform/analytics/HeroAnalytics.h"
#include "client/heroes/resources/ResourceModel.h"
#include "client/heroes/roster/CharacterModel.h"
#include "client/platform/analytics/IAnalyticsAdapter.h"
#include "common/checks/Checks.h"
#include "gateway/ApiGatewayClient.h"
#include "gateway/BlueprintClients.h"
#include "model/abilities/Ability.h"

namespace Korvane::Client {

void HeroAnalytics::LogHeroUnlocked(const CharacterModel& character) { Log("HeroUnlocked", character); }
void HeroAnalytics::LogLevelUpgrade(const CharacterModel& character) { Log("HeroLevelUpgrade", character); }
void HeroAnalytics::LogRankUpgrade(const CharacterModel& character) { Log("HeroRankUpgrade", character); }
void HeroAnalytics::LogAscensionUpgrade(const CharacterModel& character) { Log("HeroAscensionUpgrade", character); }
void HeroAnalytics::LogAbilityUpgrade(const CharacterModel& character, const Guid& abilityId) {
    // The id is checked here because Log accepts calls without one and would not notice that it
    // was empty.
    Log("HeroAbilityUpgrade", character, {}, VerifyNotEmpty(abilityId, "abilityId"));
}

void HeroAnalytics::LogHeroTokenConsumed(const CharacterModel&, const ResourceModel& resource,
                                         AnalyticsEventSource source) {
    LogTokenChanged(resource, ResourceChangeType::Spent, source);
}
void HeroAnalytics::LogHeroTokenReceived(const CharacterModel& character, const ResourceModel& resource,
                                         AnalyticsEventSource source) {
    // Comes first, so a resource that is no hero token throws before the hero event is logged.
    LogTokenChanged(resource, ResourceChangeType::Gained, source);
    Log("HeroTokenReceived", character, {.Source = source});
}

void HeroAnalytics::LogTokenChanged(const ResourceModel& resource, ResourceChangeType changeType,
                                    AnalyticsEventSource source) {
    if (!IsHeroToken(*resource.Blueprint)) throw ArgumentException("The resource is no hero token.", "resourceModel");
    // No name is passed, so the type gives "token_changed". A difference of -30 with Spent is sent
    // as the value 30.
    _analytics.LogEvent(TokenChangedEvent{.Id = resource.Blueprint->Id,
                                          .ChangeType = changeType,
                                          .Source = source,
                                          .Type = "hero_token",
                                          .Value = std::abs(resource.AmountChangedDiff())});
}

// The event is taken by value and completed here, so fields set by the caller, such as Source, are
// kept.
void HeroAnalytics::Log(const char* name, const CharacterModel& character, HeroEvent event, Guid upgradedAbilityId) {
    const auto& blueprint = *character.Blueprint;
    event.Category = NameOf(blueprint.HeroAttributes->Role);
    event.Details = NameOf(blueprint.BaseColor);
    event.Id = blueprint.Id.ToString();
    event.Type = NameOf(blueprint.Race);
    // A locked hero is sent at once, before the code below dereferences the player's combatant.
    // Its ActiveAbility is left out.
    if (!character.IsUnlocked()) return _analytics.LogEvent(name, event);

    const auto& hero = *character.PlayerCombatant.Value();
    event.HeroLevel = hero.Level;
    event.Star = hero.Stars;
    event.Tier = hero.AscensionTier;
    event.Value = int(hero.Power);
    // The task is not awaited, so Log returns while the names may still be loading, and events can
    // be sent in another order than they were logged. Name, event and levels are passed by value
    // because the coroutine can outlive this call; the levels are those at the time of the change.
    LogWithAbilities(name, event, hero.AbilityLevels.value_or(OrderedMap<Guid, int>()), upgradedAbilityId);
}

/// The names of the abilities may have to come from the gateway.
Task<> HeroAnalytics::LogWithAbilities(std::string name, HeroEvent event, OrderedMap<Guid, int> levels,
                                       Guid upgradedAbilityId) {
    std::vector<Guid> ids;
    for (const auto& [id, level] : levels) ids.push_back(id);
    const auto abilities =
        co_await RunOnWorker([this, ids] { return _gateway.Blueprints().AbilityRepository->GetRange(ids); });
    // The optional needs a value before text can be appended. An unlocked hero without abilities
    // thus sends an empty string.
    event.ActiveAbility = "";
    for (const auto& ability : abilities) {
        // Names are joined with their levels: Fireball at level 3 and Shield at level 1 give
        // "Fireball_3,Shield_1".
        const int level = levels.at(ability->Id);
        *event.ActiveAbility += (event.ActiveAbility->empty() ? "" : ",") + ability->Name + "_" + std::to_string(level);
        // Only the upgraded ability passes this check and fills Context and AbilityLevel.
        if (ability->Id != upgradedAbilityId) continue;
        event.Context = ability->Name;
        event.AbilityLevel = level;
    }
    _analytics.LogEvent(name, event);
}

} // namespace Korvane::Client
