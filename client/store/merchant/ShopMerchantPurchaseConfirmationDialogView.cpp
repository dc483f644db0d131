/*
 * Asks the player to confirm a purchase and delivers the answer as a task. ShowAsync hooks up the
 * two buttons, lets Setup fill the labels and icons, and returns the task of `_answer`. A click
 * completes that task later through Answer, with true from the purchase button and false from the
 * close button.
 */
#include "client/store/merchant/ShopMerchantPurchaseConfirmationDialogView.h"
#include "common/checks/Checks.h"
#include "client/heroes/resources/IResourceFacade.h"
#include "client/heroes/resources/ResourceAssets.h"
#include "client/store/merchant/ShopMerchantProductPresenter.h"

namespace Korvane::Client {

Task<bool> ShopMerchantPurchaseConfirmationDialogView::ShowAsync(const ResourceQuantity& goods,
                                                                 const std::string& currencyResourceId,
                                                                 std::int64_t price) {
    PurchaseButtonClicked = [this] { Answer(true); };
    CloseButtonClicked = [this] { Answer(false); };
    try {
        Setup(goods, currencyResourceId, price);
    } catch (...) {
        // An exception from Setup goes into the task, so the caller meets it where it awaits the
        // answer, and the half-filled dialog doesn't stay open.
        _answer.Fail(std::current_exception());
        Close();
    }
    return _answer.task();
}

void ShopMerchantPurchaseConfirmationDialogView::Setup(const ResourceQuantity& goods,
                                                       const std::string& currencyResourceId, std::int64_t price) {
    const auto resource = _resourceFacade->Get(goods.ResourceId);
    _icon->sprite = VerifyNotNull(LoadResourceIcon(resource.Blueprint->IconAssetPath), "icon");
    _costIcon->sprite = VerifyNotNull(LoadResourceIcon(*_resourceFacade, currencyResourceId), "costIcon");
    _name->text = resource.Blueprint->Name;
    _description->text = resource.Blueprint->Description;
    _quantity->text = "x" + std::to_string(goods.Quantity);
    _cost->text = std::to_string(price);
    _youOwnText->text = FormatOwnedAmount(resource.Amount());
}

void ShopMerchantPurchaseConfirmationDialogView::Answer(bool isConfirmed) {
    _answer.Set(isConfirmed);
    Close();
}

} // namespace Korvane::Client
