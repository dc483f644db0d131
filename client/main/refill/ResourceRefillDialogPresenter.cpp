/*
 * Runs the sale of a refill: Setup shows the goods, ShowPrice waits for the purchase count and
 * then lets one tap through, and TryBuyResource buys or leads to the shop. The flag _acceptsTap
 * links these steps. Since the view can go away during a wait, the coroutines hold their own
 * reference and test it afterwards.
 */
#include "client/main/refill/ResourceRefillDialogPresenter.h"
#include "client/foundation/dialogs/overlays/SpinnerOverlay.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/screens/UiId.h"
#include "client/services/exchange/PurchaseService.h"
#include "client/services/profile/IPlayerProfileService.h"
#include "client/services/resources/IResourceFacade.h"
#include "client/services/shop/ShopScreenState.h"
#include "client/store/shop/ShopFeedback.h"
#include "common/checks/Checks.h"

namespace Korvane::Client {

void ResourceRefillDialogPresenter::Setup(std::shared_ptr<PurchaseModel> purchaseModel) {
    _purchaseModel = VerifyNotNull(purchaseModel, "purchaseModel");
    // The old price no longer counts, so taps are ignored until ShowPrice has finished.
    _acceptsTap = false;
    _endOfDay = _profile.EndOfDay();
    const auto target = _resourceFacade.Get(VerifyNotEmpty(_purchaseModel->Target.ResourceId, "Target"));
    _view->SetTitleResource(target.Blueprint->Name);
    _view->SetResourceInfo(target, _purchaseModel->Target.Quantity);
    ShowPrice();
}

void ResourceRefillDialogPresenter::Update() {
    // Setup stores the new end of day, so this starts it once for each change. It also puts back
    // the title that ShowPrice may have replaced.
    if (_endOfDay != _profile.EndOfDay()) Setup(_purchaseModel);
}

Task<> ResourceRefillDialogPresenter::ShowPrice() {
    const auto view = _view;
    co_await _purchaseService.UpdateCountAsync(_purchaseModel);
    // The dialog may have closed during the wait, or the presenter may serve another view by now.
    if (!view || view != _view) co_return;
    if (!_purchaseModel->GetCurrentSourceAmount()) view->SetTitle("More refills available tomorrow!");
    view->SetButtonInfo(*_purchaseModel);
    _acceptsTap = true;
}

Task<> ResourceRefillDialogPresenter::TryBuyResource() {
    // Reads and clears the flag in one step, so a second tap during the purchase ends here.
    if (!std::exchange(_acceptsTap, false)) co_return;
    if (!_purchaseService.CanPurchase(*_purchaseModel)) co_return GoToShop();
    const auto view = _view;
    co_await AwaitBehindSpinner(_purchaseService.Purchase(_purchaseModel)); // nothing else may spend meanwhile
    // The purchase is acknowledged even if the dialog has gone meanwhile; the test below guards
    // just the closing.
    AcknowledgePurchase({_purchaseModel->Target});
    if (view) view->CloseDialog();
}

void ResourceRefillDialogPresenter::GoToShop() {
    _uiService.CloseUntilRoot();
    _uiService.CreateAndShow(UiId::ShopScreen, ShopScreenState{.InitialCategory = ShopCategoryId::Resources});
}

} // namespace Korvane::Client
