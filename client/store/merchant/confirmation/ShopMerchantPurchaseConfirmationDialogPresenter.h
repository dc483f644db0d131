#pragma once
#include "client/store/shop/confirmation/ConfirmationPresenterBase.h"
#include "model/resources/Resource.h"

namespace Korvane::Client {

class ICharacterService;
class IResourceFacade;
class ShopMerchantPurchaseConfirmationDialogView;

class ShopMerchantPurchaseConfirmationDialogPresenter : public ConfirmationPresenterBase {
public:
    ShopMerchantPurchaseConfirmationDialogPresenter(IResourceFacade& resourceFacade,
                                                    const ICharacterService& characterService)
        : _resourceFacade(resourceFacade), _characterService(characterService) {}
    Task<bool> ConfirmAsync(ShopMerchantPurchaseConfirmationDialogView& view, const Model::ResourceQuantity& goods,
                            const std::string& costResourceId, std::int64_t price);

private:
    IResourceFacade& _resourceFacade;
    const ICharacterService& _characterService;
};

} // namespace Korvane::Client
