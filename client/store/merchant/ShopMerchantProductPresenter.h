/*
 * Fills merchant tiles with the data of their items, using the resource facade for names, icons
 * and balances and the merchant service for prices.
 */
#pragma once
#include "client/store/merchant/MerchantService.h"

namespace Korvane::Client {

class ShopMerchantProductView;

// Keeps no tile or item between calls; the view is passed in each time.
class ShopMerchantProductPresenter {
public:
    ShopMerchantProductPresenter(IResourceFacade& resourceFacade, const MerchantService& merchantService)
        : _resourceFacade(resourceFacade), _merchantService(merchantService) {}
    void Setup(ShopMerchantProductView& view, const Model::PlayerMerchantItem& item,
               const Model::Merchant& merchant) const;
    /// Shows what depends on the balances.
    void Refresh(ShopMerchantProductView& view, bool hasResource, std::int64_t resourceAmount) const;

private:
    IResourceFacade& _resourceFacade;
    const MerchantService& _merchantService;
};

} // namespace Korvane::Client
