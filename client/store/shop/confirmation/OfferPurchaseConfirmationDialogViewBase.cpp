/*
 * Passes the buttons of a purchase dialog on to replaceable actions and shows the purchase cap.
 */
#include "client/store/shop/confirmation/OfferPurchaseConfirmationDialogViewBase.h"
#include "client/foundation/audio/IAudioWrapper.h"
#include <fmt/format.h>

namespace Korvane::Client {

/// Calls a copy, because the action may replace itself.
static void InvokeIfSet(std::function<void()> action) {
    if (action) action();
}

void PurchaseDialogViewBase::InitializeInternal() {
    AudioWrapper::Instance().PostEvent("UI_Whoosh");
    // The action is looked up at the tap, so it may be set after initialization.
    Listen(_closeButton->Clicked, [this] { InvokeIfSet(CloseButtonClicked); });
    Listen(_purchaseButton->Clicked, [this] { InvokeIfSet(PurchaseButtonClicked); });
}

void PurchaseDialogViewBase::Terminate() {
    UiBase::Terminate();
    // Cleared before the call, so that it isn't called again if it terminates the dialog itself.
    InvokeIfSet(std::exchange(CloseButtonClicked, nullptr));
}

void OfferPurchaseConfirmationDialogViewBase::SetPurchaseCap(int purchasesLeft, int purchaseCap) {
    // With 2 of 5 left the 2 is green; with 0 left the number is red.
    _purchaseCap->text = fmt::format("<color=#{0}>{1}</color>/{2}", purchasesLeft > 0 ? "00FF00FF" : "FF0000FF",
                                     purchasesLeft, purchaseCap);
}

} // namespace Korvane::Client
