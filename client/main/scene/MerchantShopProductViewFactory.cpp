/*
 * Fills one shop tile: it looks up the goods and the merchant's currency, prices the whole
 * quantity, then instantiates the template under the parent and passes everything to the new view.
 */
#include "client/main/scene/MerchantShopProductViewFactory.h"
#include "client/services/resources/IResourceFacade.h"
#include "client/services/resources/ResourceAssets.h"
#include "client/widgets/shop/ShopItemView.h"
#include "model/store/Merchant.h"

namespace Korvane::Client {

ShopItemView& MerchantShopProductViewFactory::Create(SceneObject& parent,
                                                     const std::shared_ptr<PlayerMerchantItem>& playerMerchantItem,
                                                     const std::string& merchantCurrencyResourceId) const {
    const auto& [resourceId, quantity] = playerMerchantItem->ResourceQuantity;
    const auto goods = _resources.Get(resourceId), currency = _resources.Get(merchantCurrencyResourceId);
    // The blueprint's cost is for one unit: 5 units at 20 each make 100, which the tile shows as a
    // single price.
    const int cost = goods.Blueprint->GetCostInCurrency(merchantCurrencyResourceId) * quantity;
    auto& view = _container.InstantiateTemplateResourceForComponent<ShopItemView>(_templatePath, parent);
    // Having exactly the cost is enough, so 100 of the currency affords a price of 100.
    view.SetItem(playerMerchantItem, LoadResourceIcon(goods.Blueprint->IconAssetPath), goods.Blueprint->Name, quantity,
                 cost, LoadResourceIcon(currency.Blueprint->IconAssetPath), currency.Amount() >= cost, goods.Amount());
    return view;
}

} // namespace Korvane::Client
