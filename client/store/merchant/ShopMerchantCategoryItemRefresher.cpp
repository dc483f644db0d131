/*
 * Matches tiles to stock in two passes: tiles without an item go first, then each item updates its
 * tile or gets a new one.
 */
#include "client/store/merchant/ShopMerchantCategoryItemRefresher.h"
#include "client/services/resources/IResourceFacade.h"
#include "client/store/merchant/ShopMerchantCategoryPresenter.h"

namespace Korvane::Client {

void ShopMerchantCategoryItemRefresher::UpdateMerchantItems(IShopMerchantCategoryView& view,
                                                            const PlayerMerchant& stock,
                                                            const Merchant& merchant) const {
    view.ReturnInvalidProductViews(stock);
    for (const auto& item : stock.Items) {
        const bool hasResource =
            _resourceFacade.CanWithdraw(merchant.CurrencyResourceId, _merchantService.GetPrice(*item, merchant));
        const auto amount = _resourceFacade.Get(item->ResourceQuantity.ResourceId).Amount();
        // AddItem needs neither hasResource nor amount, because a new tile reads the balances
        // itself while it is set up.
        if (!view.TryUpdateItem(*item, hasResource, amount)) view.AddItem(*item, merchant);
    }
}

} // namespace Korvane::Client
