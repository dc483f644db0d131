#include "client/store/analytics/ShopAnalytics.h"
#include "client/platform/analytics/IAnalyticsAdapter.h"
#include "client/services/payment/PaymentService.h"
#include "model/store/Purchases.h"

namespace Korvane::Client {

ChestOpenedEvent ChestOpenedEventFactory::Create(const Model::Gacha& blueprint, AnalyticsEventSource source) {
    return {.Id = blueprint.Name, .Source = source, .Type = blueprint.Cost.ResourceId};
}

void ShopAnalytics::LogOfferPromotionAction(const IProduct& product, OfferPromotionAction action) {
    _analytics.LogEvent("OfferPopupAction", OfferPromotionEvent{.Id = product.VirtualProductName,
                                                                .Type = AnalyticsEventSource::OfferPromotion,
                                                                .Details = product.Name,
                                                                .Action = action});
}

} // namespace Korvane::Client
