/*
 * Declares the presenter behind the offer promotion dialog. It is set up with a view and a
 * product, is ticked by that view, and keeps the state of the countdown and of a running purchase
 * between those calls.
 */
#pragma once
#include "client/store/offers/OfferPromotionDialogView.h"
#include "client/store/shop/confirmation/OfferPurchaseConfirmationDialogPresenterBase.h"

namespace Korvane::Client {

class IDateTimeService;
class ShopAnalytics;

class OfferPromotionDialogPresenter : public OfferPurchaseConfirmationDialogPresenterBase<OfferPromotionDialogView>,
                                      public std::enable_shared_from_this<OfferPromotionDialogPresenter> {
public:
    // The countdown shows nothing finer than minutes, so more frequent updates would not change
    // its text.
    static constexpr std::chrono::minutes TimeRemainingUpdateInterval{1};

    OfferPromotionDialogPresenter(IPaymentService& paymentService, const IDateTimeService& dateTimeService,
                                  ShopAnalytics& analytics)
        : _paymentService(paymentService), _dateTimeService(dateTimeService), _analytics(analytics) {}

    void Setup(OfferPromotionDialogView& view, const IProduct& product, const std::string& oldLocalizedPrice);
    void OnUpdateTick();

private:
    Task<> OnPurchaseButtonClicked();
    void OnCloseButtonClicked();
    void Terminate();

    IPaymentService& _paymentService;
    const IDateTimeService& _dateTimeService;
    ShopAnalytics& _analytics;
    // A copy, since the purchase and the analytics need it long after Setup has returned.
    IProduct _product;
    // Ticks before this time do nothing.
    DateTime _nextTimeRemainingUpdateTime;
    bool _purchasing = false;
};

} // namespace Korvane::Client
