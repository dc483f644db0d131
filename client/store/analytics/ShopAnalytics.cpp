#include "client/store/analytics/ShopAnalytics.h"
#include "client/platform/analytics/IAnalyticsAdapter.h"
#include "client/store/payment/PaymentService.h"

namespace Korvane::Client {

void ShopAnalytics::LogOfferPromotionAction(const IProduct& product, OfferPromotionAction action) {
    _analytics.LogEvent("OfferPopupAction", OfferPromotionEvent{.Id = product.VirtualProductName,
                                                                .Type = AnalyticsEventSource::OfferPromotion,
                                                                .Details = product.Name,
                                                                .Action = action});
}

} // namespace Korvane::Client
