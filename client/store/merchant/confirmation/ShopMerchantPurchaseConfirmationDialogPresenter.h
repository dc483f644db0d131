/*
 * Declares the presenter that fills the merchant's confirmation dialog; it keeps only the resource
 * facade, and gets the view anew with every call.
 */
#pragma once
#include "client/store/shop/confirmation/ConfirmationPresenterBase.h"
#include "model/resources/Resource.h"

namespace Korvane::Client {

class IResourceFacade;
// Only declared here, because the view's header includes this one.
class ShopMerchantPurchaseConfirmationDialogView;

class ShopMerchantPurchaseConfirmationDialogPresenter : public ConfirmationPresenterBase {
public:
    explicit ShopMerchantPurchaseConfirmationDialogPresenter(IResourceFacade& resourceFacade)
        : _resourceFacade(resourceFacade) {}
    Task<bool> ConfirmAsync(ShopMerchantPurchaseConfirmationDialogView& view, const Model::ResourceQuantity& goods,
                            const std::string& costResourceId, std::int64_t price);

private:
    // Held by reference, so the facade must outlive the presenter.
    IResourceFacade& _resourceFacade;
};

} // namespace Korvane::Client
