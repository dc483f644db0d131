#pragma once
#include "client/store/merchant/confirmation/ShopMerchantPurchaseConfirmationDialogPresenter.h"
#include "client/store/shop/confirmation/OfferPurchaseConfirmationDialogViewBase.h"

namespace Korvane::Client {

/// `UiId::PurchaseConfirmationMerchantDialog`: shows a merchant's item and its price. It only asks; the caller buys.
class ShopMerchantPurchaseConfirmationDialogView : public PurchaseDialogViewBase {
public:
    void Construct(std::shared_ptr<ShopMerchantPurchaseConfirmationDialogPresenter> presenter) {
        _presenter = std::move(presenter);
    }
    /// Call it once, on the open dialog. It has closed when the task ends, also by a failure.
    Task<bool> ShowAsync(const Model::ResourceQuantity& goods, const std::string& costResourceId, std::int64_t price) {
        return _presenter->ConfirmAsync(*this, goods, costResourceId, price);
    }

    void SetTitle(const std::string& itemName) { _name->text = itemName; }
    void SetIcon(std::shared_ptr<const Sprite> icon) { _icon->sprite = std::move(icon); }
    void SetQuantity(int quantity) { _quantity->text = "x" + std::to_string(quantity); }
    void SetDescription(const std::string& description) { _description->text = description; }
    void SetOwnedAmount(const std::string& ownedAmount) { _youOwnText->text = ownedAmount; }
    void SetCostIcon(std::shared_ptr<const Sprite> icon) { _costIcon->sprite = std::move(icon); }
    void SetCost(std::int64_t cost) { _cost->text = std::to_string(cost); }
    BOOST_DESCRIBE_CLASS(ShopMerchantPurchaseConfirmationDialogView, (PurchaseDialogViewBase), (), (),
                         (_name, _quantity, _youOwnText, _description, _cost, _icon, _costIcon))

private:
    std::shared_ptr<ShopMerchantPurchaseConfirmationDialogPresenter> _presenter;
    Ref<Label> _name, _quantity, _youOwnText, _description, _cost;
    Ref<Image> _icon, _costIcon;
};

} // namespace Korvane::Client
