/*
 * Fills a shop tile from values the caller has already looked up and passes clicks on with the
 * tile and its item. SetItem writes the contents and leaves it to SetState to switch between the
 * for-sale and purchased looks.
 */
#include "client/widgets/shop/ShopItemView.h"
#include "model/store/Merchant.h"
#include <fmt/format.h>

namespace Korvane::Client {

std::string FormatOwnedAmount(std::int64_t amount) {
    return fmt::format("You own: <color=#BAFFFD>{0}</color>", amount);
}

void ShopItemView::Created() {
    Listen(_button->Clicked, [this] {
        // Calls a copy, because returning to the pool clears OnClick and would destroy the
        // function while it runs.
        if (const auto onClick = OnClick) onClick(*this, PlayerMerchantItem); // it may return this tile to its pool
    });
}

void ShopItemView::SetItem(std::shared_ptr<Model::PlayerMerchantItem> playerMerchantItem,
                           std::shared_ptr<const Sprite> resourceIcon, std::string name, int quantity, int cost,
                           std::shared_ptr<const Sprite> costIcon, bool hasResources,
                           std::optional<std::int64_t> ownValue) {
    PlayerMerchantItem = std::move(playerMerchantItem);
    _icon->sprite = std::move(resourceIcon);
    _name->text = std::move(name);
    _quantity->text = fmt::format("x {0}", quantity);
    _costIcon->sprite = std::move(costIcon);
    _costValue->text = std::to_string(cost);
    _costValue->color = hasResources ? _costColor : _notEnoughResourceColor;
    SetState(PlayerMerchantItem->Consumed);
    // Tests whether a value was given, not its size, so an owned amount of 0 is still shown.
    _ownText->object().SetActive(ownValue && !PlayerMerchantItem->Consumed);
    if (ownValue) _ownText->text = FormatOwnedAmount(*ownValue);
}

// Can be called alone after a purchase, but leaves the owned amount's line as it was.
void ShopItemView::SetState(bool purchased) {
    _icon->color = purchased ? _purchasedColor : _activeColor;
    for (auto* forSale : {&_quantity->object(), &*_activeObject, &*_priceObject, &*_priceBackground})
        forSale->SetActive(!purchased);
    _purchasedObject->SetActive(purchased);
    _button->interactable = !purchased;
}

} // namespace Korvane::Client
