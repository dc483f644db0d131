#pragma once
#include "client/foundation/objects/GameObjectPool.h"
#include "engine/ui/controls/Button.h"
#include <optional>

namespace Korvane::Model {
struct PlayerMerchantItem;
}

namespace Korvane::Client {

/// "You own: 12", with the amount highlighted.
std::string FormatOwnedAmount(std::int64_t amount);

/// A pooled tile with one item of a merchant's stock. Its template is "UI/Shop/ShopItem". Only the gallery
/// shows it; the shop has `ShopMerchantProductView`s.
class ShopItemView : public Component, public IPoolable {
public:
    std::shared_ptr<Model::PlayerMerchantItem> PlayerMerchantItem;
    /// Cleared when the tile returns to its pool.
    std::function<void(ShopItemView&, const std::shared_ptr<Model::PlayerMerchantItem>&)> OnClick;

    /// `ownValue` is how many of the item the player has; without it that line is hidden.
    void SetItem(std::shared_ptr<Model::PlayerMerchantItem> playerMerchantItem,
                 std::shared_ptr<const Sprite> resourceIcon, std::string name, int quantity, int cost,
                 std::shared_ptr<const Sprite> costIcon, bool hasResources, std::optional<std::int64_t> ownValue);
    void SetState(bool purchased);

    void OnReturnedToPool() override { OnClick = {}; }
    BOOST_DESCRIBE_CLASS(ShopItemView, (Component), (), (),
                         (_name, _icon, _quantity, _ownText, _costValue, _costIcon, _priceObject, _priceBackground,
                          _activeColor, _purchasedColor, _costColor, _notEnoughResourceColor, _activeObject,
                          _purchasedObject, _button))

private:
    void Created() override;

    Ref<Label> _name, _quantity, _ownText, _costValue;
    Ref<Image> _icon, _costIcon;
    Ref<SceneObject> _priceObject, _priceBackground, _activeObject, _purchasedObject;
    Color _activeColor, _purchasedColor, _costColor, _notEnoughResourceColor;
    Ref<Button> _button;
};

} // namespace Korvane::Client
