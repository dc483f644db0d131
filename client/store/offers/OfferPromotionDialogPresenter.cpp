/*
 * Runs the dialog that promotes one product, from filling it to the purchase or the close. Setup
 * copies the product, wires the buttons and fills the view, whose Updated then drives the
 * countdown through OnUpdateTick. Both click handlers look at `_purchasing`, so a pending payment
 * blocks a second purchase as well as closing by the button.
 */
#include "client/store/offers/OfferPromotionDialogPresenter.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/screens/UiId.h"
#include "client/foundation/text/Presentation.h"
#include "client/foundation/time/IDateTimeService.h"
#include "client/store/analytics/ShopAnalytics.h"
#include "client/store/shop/ShopFeedback.h"
#include "common/tasks/ScopedFlag.h"

namespace Korvane::Client {

void OfferPromotionDialogPresenter::Setup(OfferPromotionDialogView& view, const IProduct& product,
                                          const std::string& oldLocalizedPrice) {
    View = view;
    _product = product;
    view.PurchaseButtonClicked = [this] { OnPurchaseButtonClicked(); };
    view.CloseButtonClicked = [this] { OnCloseButtonClicked(); };
    SetupProduct(product);
    view.SetPicturedRewards(product.Resources);
    view.SetOldProductPrize(oldLocalizedPrice);
    // Without an expiry date OnUpdateTick returns at once, so this empty text stays and hides the
    // countdown.
    view.SetTimeRemaining("");
    OnUpdateTick();
}

void OfferPromotionDialogPresenter::OnUpdateTick() {
    const auto now = _dateTimeService.CurrentUtcTime();
    if (!_product.ExpiryDate || now < _nextTimeRemainingUpdateTime) return;
    _nextTimeRemainingUpdateTime = now + TimeRemainingUpdateInterval;
    // Brings the next update forward to the expiry: 40 seconds before it, the next one is due in
    // 40 seconds, not 60, and disables the button on time. After the expiry the cap must not
    // apply, or the past date would let every tick through.
    if (now <= *_product.ExpiryDate)
        _nextTimeRemainingUpdateTime = std::min(_nextTimeRemainingUpdateTime, *_product.ExpiryDate);

    const auto remaining = _dateTimeService.CalculateTimeRemainingUtcTime(*_product.ExpiryDate);
    View->SetTimeRemaining(ToPresentation(remaining, {TimeUnit::Day, TimeUnit::Hour, TimeUnit::Minute}));
    View->SetPurchasable(remaining > TimeSpan(0));
}

Task<> OfferPromotionDialogPresenter::OnPurchaseButtonClicked() {
    if (_purchasing) co_return;
    // Lives until the coroutine ends, so the flag also covers the wait for the payment.
    const ScopedFlag purchasing(_purchasing);
    _analytics.LogOfferPromotionAction(_product, OfferPromotionAction::ClickToBuy);

    std::optional<UiBaseDisplay> spinner(UiId::ShortSpinnerOverlay);
    const bool isBought =
        co_await _paymentService.PurchaseProductAsync(_product.Id) == Vantor::PurchaseStatus::Succeeded;
    // Takes the spinner down before the acknowledgement appears or, after a failure, the player
    // returns to the open dialog.
    spinner.reset();
    _analytics.LogOfferPromotionAction(_product, isBought ? OfferPromotionAction::Buy : OfferPromotionAction::Fail);
    if (!isBought) co_return;
    AcknowledgePurchase(_product);
    Terminate();
}

void OfferPromotionDialogPresenter::OnCloseButtonClicked() {
    if (_purchasing) return;
    _analytics.LogOfferPromotionAction(_product, OfferPromotionAction::Close);
    Terminate();
}

void OfferPromotionDialogPresenter::Terminate() {
    if (!View) return;
    // Both callbacks go before the close, so that a late click can't start another purchase or log
    // a second close.
    View->CloseButtonClicked = View->PurchaseButtonClicked = nullptr;
    View->Close();
}

} // namespace Korvane::Client
