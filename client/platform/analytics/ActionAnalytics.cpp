#include "client/platform/analytics/ActionAnalytics.h"
#include "client/store/payment/PaymentService.h"
#include "engine/frame/World.h"

namespace Korvane::Client {

void ShopAnalytics::LogOfferPromotionAction(const IProduct& product, OfferPromotionAction action) {
    _analytics.LogEvent("OfferPopupAction", OfferPromotionEvent{.Id = product.VirtualProductName,
                                                                .Type = AnalyticsEventSource::OfferPromotion,
                                                                .Details = product.Name,
                                                                .Action = action});
}

SessionAnalyticsController::SessionAnalyticsController(ISessionAnalytics& sessionAnalytics) {
    auto& world = Engine::World::Get();
    _paused = world.Paused.Subscribe([&] { sessionAnalytics.LogSessionEnded(); });
    _resumed = world.Resumed.Subscribe([&] { sessionAnalytics.LogSessionStarted(); });
    _quit = world.Quit.Subscribe([&] { sessionAnalytics.LogSessionEnded(); });
}

} // namespace Korvane::Client
