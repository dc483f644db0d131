#include "client/map/daily_limit/ResetDailyLimitDialogView.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/screens/UiId.h"
#include "client/services/shop/ShopScreenState.h"

namespace Korvane::Client {

void ResetDailyLimitDialogView::InitializeInternal() {
    _presenter->Setup({*this, *this});
    Listen(_resourceCostView->Clicked, [this] { _presenter->OnResetButtonClicked(); });
    Listen(_resourceCostView->CantAffordClicked, [this] { NavigateToShop(); });
    RegisterCloseButton(*_closeButton);
}

void ResetDailyLimitDialogView::SetCost(const ResourceModel& costResource, std::optional<int> cost) {
    if (cost) _resourceCostView->Set(costResource, *cost);
    _price->SetActive(cost.has_value());
    _offerInfo->SetActive(cost.has_value());
    _noResetLeftInfo->SetActive(!cost);
}

void ResetDailyLimitDialogView::NavigateToShop() {
    Close();
    uiService().CreateAndShow(UiId::ShopScreen, ShopScreenState{.InitialCategory = ShopCategoryId::Resources});
}

} // namespace Korvane::Client
