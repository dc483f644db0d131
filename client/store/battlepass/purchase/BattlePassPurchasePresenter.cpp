/*
 * Fills the purchase dialog, connects its two buttons, and pays for the stored product when the
 * player clicks to buy.
 */
#include "client/store/battlepass/purchase/BattlePassPurchasePresenter.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/screens/UiId.h"
#include "client/store/battlepass/BattlePassPayment.h"
#include "client/store/shop/ShopFeedback.h"
#include "common/errors/Finally.h"

namespace Korvane::Client {

void BattlePassPurchasePresenter::Setup(BattlePassPurchaseDialogView& view, const IProduct& product) {
    _view = view;
    _product = product;
    view.SetTitle(product.Name);
    view.SetPrice(product.LocalizedPrice);
    view.PurchaseButtonClicked = [this] { OnPurchaseButtonClicked(); };
    view.CloseButtonClicked = [this] { OnCloseButtonClicked(); };
}

Task<> BattlePassPurchasePresenter::OnPurchaseButtonClicked() {
    // The flag is set and its old value tested in one step, so a second click ends here. It isn't
    // reset, which leaves each presenter one attempt.
    if (std::exchange(_purchasing, true)) co_return;
    // Declared before the spinner and so run after the spinner has gone, also when the payment
    // throws. The view may have ended during the wait.
    const Finally close([this] {
        if (_view) _view->Close();
    });
    const UiBaseDisplay spinner(UiId::ShortSpinnerOverlay);
    if (co_await _payment.PurchaseBattlePass(_product.Id) == Vantor::PurchaseStatus::Succeeded) PlayPurchaseSound();
}

void BattlePassPurchasePresenter::OnCloseButtonClicked() {
    if (!_purchasing) _view->Close();
}

} // namespace Korvane::Client
