/*
 * Fills the offer popup event from a product and ties the session events to the app's pause,
 * resume and quit signals.
 */
#include "client/platform/analytics/ActionAnalytics.h"
#include "client/platform/analytics/AnalyticsEventScheduler.h"
#include "client/store/payment/PaymentService.h"
#include "engine/frame/World.h"

namespace Korvane::Client {

// The name is given explicitly, since the record's type would yield "offer_promotion" instead of
// "offer_popup_action".
void ShopAnalytics::LogOfferPromotionAction(const IProduct& product, OfferPromotionAction action) {
    _analytics.LogEvent("OfferPopupAction", OfferPromotionEvent{.Id = product.VirtualProductName,
                                                                .Type = AnalyticsEventSource::OfferPromotion,
                                                                .Details = product.Name,
                                                                .Action = action});
}

SessionAnalyticsController::SessionAnalyticsController(ISessionAnalytics& sessionAnalytics,
                                                       AnalyticsEventScheduler& scheduler) {
    auto& world = Engine::World::Get();
    // The captures refer to the objects behind the reference parameters, so they stay valid after
    // the constructor returns, but both objects must outlive the subscriptions.
    const auto end = [&] {
        sessionAnalytics.LogSessionEnded();
        scheduler.SendAll();
    };
    _paused = world.Paused.Subscribe(end);
    _resumed = world.Resumed.Subscribe([&] { sessionAnalytics.LogSessionStarted(); });
    _quit = world.Quit.Subscribe(end);
}

} // namespace Korvane::Client
