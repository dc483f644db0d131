#include "client/store/battlepass/purchase/BattlePassPurchasePresenter.h"
#include "client/foundation/dialogs/MessageDialog.h"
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
    if (std::exchange(_purchasing, true)) co_return;
    const auto status = co_await Purchase();
    if (status == Vantor::PurchaseStatus::Succeeded) PlayPurchaseSound();
    if (status == Vantor::PurchaseStatus::Restored) Tell("The pass is yours already. Keep your money.");
    if (status == Vantor::PurchaseStatus::Waiting) Tell("The new pass is still in the oven. Try again in a minute.");
}

void BattlePassPurchasePresenter::Tell(std::string message) const {
    _uiService.CreateAndShow(UiId::MessageDialog, MessageDialogState{.Message = std::move(message)});
}

Task<Vantor::PurchaseStatus> BattlePassPurchasePresenter::Purchase() {
    const Finally close([this] {
        if (_view) _view->Close();
    });
    const UiBaseDisplay spinner(UiId::ShortSpinnerOverlay);
    co_return co_await _payment.PurchaseBattlePass(_product.Id);
}

void BattlePassPurchasePresenter::OnCloseButtonClicked() {
    if (!_purchasing) _view->Close();
}

} // namespace Korvane::Client
