/*
 * Reports balance changes by kind of resource. `PlayerResourceAnalyticsHandler` receives the
 * change signal, rebuilds the difference between the old and new amounts on a resource model, and
 * hands it to `ResourceAnalytics`. That class sends currency and item events itself and passes
 * hero tokens on to the hero analytics.
 */
#include "client/services/analytics/ResourceAnalytics.h"
#include "client/platform/analytics/IAnalyticsAdapter.h"
#include "client/services/resources/IResourceFacade.h"
#include "client/services/roster/ICharacterService.h"
#include "common/container/ServiceLocator.h"
#include "common/events/SignalBus.h"

namespace Korvane::Client {

void ResourceAnalytics::LogResourceChanged(const ResourceModel& resource, ResourceChangeType changeType,
                                           CurrencyChangedCategory category, AnalyticsEventSource source) {
    const auto& blueprint = *resource.Blueprint;
    const auto difference = resource.AmountChangedDiff();
    // The three kinds are tested one by one and not as alternatives, so a resource that matches
    // several is reported for each.
    if (IsCurrency(blueprint))
        _analytics.LogEvent(CurrencyChangedEvent{.Category = category,
                                                 .ChangeType = changeType,
                                                 .Type = blueprint.Name,
                                                 .Value = std::abs(difference),
                                                 .Source = source});
    if (IsItem(blueprint))
        _analytics.LogEvent(ItemChangedEvent{.Category = category,
                                             .ChangeType = changeType,
                                             .Value = std::abs(difference),
                                             .Type = blueprint.Name,
                                             .Source = source,
                                             .Id = blueprint.Id});
    if (!IsHeroToken(blueprint)) return;
    // Looked up here to avoid a dependency cycle: the character service logs analytics itself.
    const auto hero = ServiceLocator<ICharacterService>::Service().GetByHeroToken(blueprint.Name);
    // A token that belongs to no hero is not reported as a token.
    if (!hero) return;
    if (difference > 0)
        _heroAnalytics.LogHeroTokenReceived(*hero, resource, source);
    else
        _heroAnalytics.LogHeroTokenConsumed(*hero, resource, source);
}

void PlayerResourceAnalyticsHandler::Initialize() {
    // Until this has run, no balance change reaches the handler.
    _signalBus.Subscribe<PlayerResourceChangedSignal>(
        {*this, &PlayerResourceAnalyticsHandler::OnPlayerResourceChanged});
}

void PlayerResourceAnalyticsHandler::OnPlayerResourceChanged(const PlayerResourceChangedSignal& signal) {
    GuardAnalytics([&] {
        // A resource the player did not have before starts from 0.
        const auto previous = signal.PreviousPlayerResource ? signal.PreviousPlayerResource->Amount : 0;
        const auto current = signal.PlayerResource->Amount;
        auto model = _resources.Get(signal.PlayerResource->ResourceId);
        // The order of the two calls gives the difference its sign: 100 and then 70 makes it -30,
        // which is sent as `Spent` with a value of 30.
        model.SetAmount(previous);
        model.SetAmount(current); // sets AmountChangedDiff
        // A first balance counts as a gain whatever its amount.
        const bool isGain = !signal.PreviousPlayerResource || current > previous;
        _analytics.LogResourceChanged(model, isGain ? ResourceChangeType::Gained : ResourceChangeType::Spent,
                                      CurrencyChangedCategory::None, signal.AnalyticsEventSource);
    });
}

} // namespace Korvane::Client
