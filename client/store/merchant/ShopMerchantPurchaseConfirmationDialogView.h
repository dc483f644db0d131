#pragma once
#include "client/store/shop/confirmation/OfferPurchaseConfirmationDialogViewBase.h"
#include "model/resources/Resource.h"

namespace Korvane::Client {

class IResourceFacade;

/// `UiId::PurchaseConfirmationMerchantDialog`: shows a merchant's item and its price. It only asks; the caller buys.
class ShopMerchantPurchaseConfirmationDialogView : public PurchaseDialogViewBase {
public:
    void Construct(IResourceFacade& resourceFacade) { _resourceFacade = &resourceFacade; }
    /// Call it once, on the open dialog. It has closed when the task ends, also by a failure.
    Task<bool> ShowAsync(const Model::ResourceQuantity& goods, const std::string& currencyResourceId,
                         std::int64_t price);
    BOOST_DESCRIBE_CLASS(ShopMerchantPurchaseConfirmationDialogView, (PurchaseDialogViewBase), (), (),
                         (_name, _quantity, _youOwnText, _description, _cost, _icon, _costIcon))

private:
    void Setup(const Model::ResourceQuantity& goods, const std::string& currencyResourceId, std::int64_t price);
    void Answer(bool isConfirmed);

    IResourceFacade* _resourceFacade = nullptr;
    Ref<Label> _name, _quantity, _youOwnText, _description, _cost;
    Ref<Image> _icon, _costIcon;
    Completion<bool> _answer;
};

} // namespace Korvane::Client
