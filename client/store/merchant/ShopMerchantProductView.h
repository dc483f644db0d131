/*
 * Shows one item of a merchant's stock and reports taps with the item's id. The tile is reused:
 * Construct gives it a presenter once, Set binds it to an item, and Refresh then updates only what
 * depends on the balances. Tile and presenter call each other, the tile passing itself along and
 * the presenter answering through the setters.
 */
#pragma once
#include "engine/ui/Graphic.h"
#include "engine/ui/controls/Button.h"
#include "model/store/Merchant.h"

namespace Korvane::Client {
using namespace Engine;

class ShopMerchantProductPresenter;

using MerchantProductClickedDelegate = std::function<void(const Guid& itemId)>;

/// The pooled tile of a merchant's item.
class ShopMerchantProductView : public Component {
public:
    static constexpr const char* ResourcePath = "Shop/ShopProductMerchant";

    void Construct(std::shared_ptr<ShopMerchantProductPresenter> presenter) { _presenter = std::move(presenter); }
    // Must be called before the tile is shown for another item, since it replaces the id, the
    // handler and the contents.
    void Set(const Model::PlayerMerchantItem& item, const Model::Merchant& merchant,
             MerchantProductClickedDelegate clickHandle);
    void Refresh(bool hasResource, std::int64_t resourceAmount);
    const Guid& ItemId() const { return _itemId; }

    void SetName(const std::string& name) { _name->text = name; }
    void SetIcon(const std::string& iconAssetPath);
    void SetQuantity(const std::string& quantity) { _quantity->text = quantity; }
    void SetResourceOwnedText(const std::string& text) { _ownText->text = text; }
    void SetCost(const std::string& cost) { _costValue->text = cost; }
    void SetCostIcon(const std::string& iconAssetPath);
    // Colours the price only; the button stays enabled, so the tap can be answered with a message.
    void SetHasResource(bool hasResource) { _costValue->color = hasResource ? _costColor : _notEnoughResourceColor; }
    void SetState(bool purchased);
    void PlayPurchased();
    BOOST_DESCRIBE_CLASS(ShopMerchantProductView, (Component), (), (),
                         (_name, _quantity, _ownText, _costValue, _icon, _costIcon, _priceObject, _purchasedObject,
                          _activeColor, _purchasedColor, _costColor, _notEnoughResourceColor, _button))

private:
    std::shared_ptr<ShopMerchantProductPresenter> _presenter;
    Ref<Label> _name, _quantity, _ownText, _costValue;
    Ref<Image> _icon, _costIcon;
    Ref<SceneObject> _priceObject, _purchasedObject;
    Color _activeColor, _purchasedColor, _costColor, _notEnoughResourceColor;
    Ref<Button> _button;
    // The key by which the stall finds this tile; it keeps its last value until the next Set.
    Guid _itemId;
    // Holds the click subscription for the current item.
    Subscription _clicked;
};

} // namespace Korvane::Client
