#pragma once
#include "client/store/merchant/MerchantService.h"

namespace Korvane::Client {

struct IShopMerchantCategoryView;

/// Brings a stall's tiles in line with its stock and with the player's balances.
class ShopMerchantCategoryItemRefresher {
public:
    ShopMerchantCategoryItemRefresher(IResourceFacade& resourceFacade, const MerchantService& merchantService)
        : _resourceFacade(resourceFacade), _merchantService(merchantService) {}
    /// Tiles of items that are still in stock are updated in place; the others are replaced.
    void UpdateMerchantItems(IShopMerchantCategoryView& view, const Model::PlayerMerchant& stock,
                             const Model::Merchant& merchant) const;

private:
    IResourceFacade& _resourceFacade;
    const MerchantService& _merchantService;
};

} // namespace Korvane::Client
