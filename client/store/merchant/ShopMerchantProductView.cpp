/*
 * Binds a pooled tile to an item and switches it between on sale and sold. Set stores the id and
 * the click handler, then lets the presenter fill in the rest through the setters.
 */
#include "client/store/merchant/ShopMerchantProductView.h"
#include "client/services/resources/ResourceAssets.h"
#include "client/store/merchant/ShopMerchantProductPresenter.h"
#include "client/store/shop/ShopFeedback.h"

namespace Korvane::Client {

void ShopMerchantProductView::Set(const Model::PlayerMerchantItem& item, const Model::Merchant& merchant,
                                  MerchantProductClickedDelegate clickHandle) {
    _itemId = item.Id;
    // Assigning replaces the subscription made for the tile's former item. The id is read at the
    // time of the click.
    _clicked = _button->Clicked.Subscribe([this, clickHandle = std::move(clickHandle)] { clickHandle(_itemId); });
    _presenter->Setup(*this, item, merchant);
}

void ShopMerchantProductView::Refresh(bool hasResource, std::int64_t resourceAmount) {
    _presenter->Refresh(*this, hasResource, resourceAmount);
}

void ShopMerchantProductView::SetIcon(const std::string& iconAssetPath) {
    _icon->sprite = LoadResourceIcon(iconAssetPath);
}

void ShopMerchantProductView::SetCostIcon(const std::string& iconAssetPath) {
    _costIcon->sprite = LoadResourceIcon(iconAssetPath);
}

void ShopMerchantProductView::SetState(bool purchased) {
    // Both cases are written out in full, so a tile that showed a sold item is restored when it is
    // reused.
    _icon->color = purchased ? _purchasedColor : _activeColor;
    _quantity->object().SetActive(!purchased);
    _priceObject->SetActive(!purchased);
    _purchasedObject->SetActive(purchased);
    _button->SetEnabled(!purchased);
}

void ShopMerchantProductView::PlayPurchased() {
    // Activates the sold mark before it is animated.
    SetState(true);
    DropStamp(*_purchasedObject);
}

} // namespace Korvane::Client
