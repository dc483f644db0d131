#pragma once
#include "client/platform/analytics/AnalyticsEventSource.h"
#include <string>

namespace Korvane::Model {
struct Gacha;
}

namespace Korvane::Client {
class IAnalyticsAdapter;
struct IProduct;

struct ChestOpenedEvent {
    std::string Id;
    AnalyticsEventSource Source{};
    std::string Type;
};
BOOST_DESCRIBE_STRUCT(ChestOpenedEvent, (), (Id, Source, Type))

struct ChestOpenedEventFactory {
    static ChestOpenedEvent Create(const Model::Gacha& blueprint, AnalyticsEventSource source);
};

/// Not used by the app.
struct MerchantShopVisitedEvent {};
BOOST_DESCRIBE_STRUCT(MerchantShopVisitedEvent, (), ())

enum class OfferPromotionAction { Close, ClickToBuy, Fail, Buy };
DESCRIBE_ENUM(OfferPromotionAction, Close, ClickToBuy, Fail, Buy)

struct OfferPromotionEvent {
    std::string Id;
    AnalyticsEventSource Type{};
    std::string Details;
    OfferPromotionAction Action{};
};
BOOST_DESCRIBE_STRUCT(OfferPromotionEvent, (), (Id, Type, Details, Action))

class ShopAnalytics {
public:
    explicit ShopAnalytics(IAnalyticsAdapter& analytics) : _analytics(analytics) {}
    void LogOfferPromotionAction(const IProduct& product, OfferPromotionAction action);

private:
    IAnalyticsAdapter& _analytics;
};

} // namespace Korvane::Client
