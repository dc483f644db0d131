/*
 * Connects the dialog's widgets to its presenter and swaps the offer for the note that no reset is
 * left.
 */
#include "client/map/daily_limit/ResetDailyLimitDialogView.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/screens/UiId.h"
#include "client/services/shop/ShopScreenState.h"

namespace Korvane::Client {

void ResetDailyLimitDialogView::InitializeInternal() {
    // Comes before the listeners, as a click needs the view and the cost that this sets.
    _presenter->Setup({*this, *this});
    Listen(_resourceCostView->Clicked, [this] { _presenter->OnResetButtonClicked(); });
    // A player who can't pay goes to the shop without the presenter taking part.
    Listen(_resourceCostView->CantAffordClicked, [this] { NavigateToShop(); });
    RegisterCloseButton(*_closeButton);
}

void ResetDailyLimitDialogView::ShowOffer(bool value) {
    _price->SetActive(value);
    _offerInfo->SetActive(value);
    _noResetLeftInfo->SetActive(!value);
}

void ResetDailyLimitDialogView::NavigateToShop() {
    Close();
    uiService().CreateAndShow(UiId::ShopScreen, ShopScreenState{.InitialCategory = ShopCategoryId::Resources});
}

} // namespace Korvane::Client
