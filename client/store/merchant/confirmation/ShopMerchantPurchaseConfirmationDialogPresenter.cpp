/*
 * Fills the merchant's confirmation dialog and waits for the player's answer. The view's ShowAsync
 * passes itself in, and the callback given to WaitForConfirmationAsync writes the item, the price
 * and the owned amount back through the view's setters.
 */
#include "client/store/merchant/confirmation/ShopMerchantPurchaseConfirmationDialogPresenter.h"
#include "client/services/resources/IResourceFacade.h"
#include "client/services/resources/ResourceAssets.h"
#include "client/store/merchant/confirmation/ShopMerchantPurchaseConfirmationDialogView.h"
#include "client/widgets/shop/ShopItemView.h"
#include "common/checks/Checks.h"

namespace Korvane::Client {

Task<bool>
ShopMerchantPurchaseConfirmationDialogPresenter::ConfirmAsync(ShopMerchantPurchaseConfirmationDialogView& view,
                                                              const ResourceQuantity& goods,
                                                              const std::string& costResourceId, std::int64_t price) {
    // The lambda captures by reference, and `price` is a parameter of this function. The callback
    // must therefore run before ConfirmAsync returns, not at some later point of the wait.
    return WaitForConfirmationAsync(view, [&] {
        const auto resource = _resourceFacade.Get(goods.ResourceId);
        view.SetIcon(VerifyNotNull(LoadResourceIcon(resource.Blueprint->IconAssetPath), "icon"));
        view.SetCostIcon(VerifyNotNull(LoadResourceIcon(_resourceFacade, costResourceId), "costIcon"));
        view.SetTitle(resource.Blueprint->Name);
        view.SetQuantity(goods.Quantity);
        view.SetDescription(resource.Blueprint->Description);
        view.SetCost(price);
        view.SetOwnedAmount(FormatOwnedAmount(resource.Amount()));
    });
}

} // namespace Korvane::Client
