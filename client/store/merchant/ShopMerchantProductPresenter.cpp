/*
 * Turns an item and its merchant into the texts, icons and colours of a tile. Setup writes
 * everything once and ends in Refresh, which is also called alone when balances change.
 */
#include "client/store/merchant/ShopMerchantProductPresenter.h"
#include "client/foundation/text/Presentation.h"
#include "client/services/resources/IResourceFacade.h"
#include "client/store/merchant/ShopMerchantProductView.h"
#include "client/widgets/shop/ShopItemView.h"
#include <fmt/format.h>

namespace Korvane::Client {

void ShopMerchantProductPresenter::Setup(ShopMerchantProductView& view, const PlayerMerchantItem& item,
                                         const Merchant& merchant) const {
    const auto goods = _resourceFacade.Get(item.ResourceQuantity.ResourceId);
    view.SetIcon(goods.Blueprint->IconAssetPath);
    view.SetName(goods.Blueprint->Name);
    // A quantity of 5 reads "x 5".
    view.SetQuantity(fmt::format("x {0}", item.ResourceQuantity.Quantity));

    const auto currency = _resourceFacade.Get(merchant.CurrencyResourceId);
    const auto price = _merchantService.GetPrice(item, merchant);
    view.SetCost(ToPresentation(price));
    view.SetCostIcon(currency.Blueprint->IconAssetPath);
    view.SetState(item.Consumed);
    // Two different balances: the currency decides whether the price can be paid, while the goods
    // give the amount already owned.
    Refresh(view, currency.Amount() >= price, goods.Amount());
}

void ShopMerchantProductPresenter::Refresh(ShopMerchantProductView& view, bool hasResource,
                                           std::int64_t resourceAmount) const {
    view.SetHasResource(hasResource);
    view.SetResourceOwnedText(FormatOwnedAmount(resourceAmount));
}

} // namespace Korvane::Client
