#pragma once
#include "client/store/merchant/MerchantService.h"

namespace Korvane::Client {

class ICharacterService;
class ShopMerchantProductView;

class ShopMerchantProductPresenter {
public:
    ShopMerchantProductPresenter(IResourceFacade& resourceFacade, const MerchantService& merchantService,
                                 const ICharacterService& characterService)
        : _resourceFacade(resourceFacade), _merchantService(merchantService), _characterService(characterService) {}
    void Setup(ShopMerchantProductView& view, const Model::PlayerMerchantItem& item,
               const Model::Merchant& merchant) const;
    /// Shows what depends on the balances.
    void Refresh(ShopMerchantProductView& view, const Model::PlayerMerchantItem& item, bool hasResource,
                 std::int64_t resourceAmount) const;

private:
    IResourceFacade& _resourceFacade;
    const MerchantService& _merchantService;
    const ICharacterService& _characterService;
};

} // namespace Korvane::Client
