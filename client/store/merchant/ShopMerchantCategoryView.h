/*
 * Displays one merchant's stall as a shop category and implements the interface through which its
 * presenter draws. Construct must run before Initialize, which connects the refresh button and
 * starts loading the stock for _merchantResourceId. From then on the presenter decides what is
 * shown, while this class owns the list of tiles and translates taps into item ids.
 */
#pragma once
#include "client/foundation/objects/GameObjectPoolFactory.h"
#include "client/store/merchant/ShopMerchantCategoryPresenter.h"
#include "client/store/shop/ShopCategoryView.h"

namespace Korvane::Client {

class TextMessageFactory;

/// A merchant's stall.
class ShopMerchantCategoryView : public ShopCategoryView, public IShopMerchantCategoryView {
public:
    void Construct(std::shared_ptr<ShopMerchantCategoryPresenter> presenter,
                   const TextMessageFactory& textMessageFactory,
                   const GameObjectPoolOf<ShopMerchantProductView>& productViewObjectPool);
    void Initialize() override;

    void SetMerchant(const std::string& name, const std::string& description) override;
    void SetRefreshButton(const std::string& iconAssetPath, const std::string& refreshCost) override;
    void UpdateRefreshButtonAvailability(bool hasResource) override;
    void SetRefreshTime(const std::string& time) override { _refreshTimer->text = time; }
    void AddItem(const PlayerMerchantItem& item, const Merchant& merchant) override;
    bool TryUpdateItem(const PlayerMerchantItem& item, bool hasResource, std::int64_t amount) override;
    // Must run before the stock's items are drawn, so that returned tiles can be used again for
    // the new ones.
    void ReturnInvalidProductViews(const PlayerMerchant& stock) override;
    void PlayPurchased(const Guid& itemId) override;
    void ShowNotEnoughResourcesToBuyMessage(const std::string& message, const Guid& itemId) override;
    void ShowNotEnoughResourcesToRefreshMessage(const std::string& message) override;
    void ShowStockChangedMessage() override;
    // Lists the members that are set from outside; the presenter, factory and pool come through
    // Construct, and the tiles are added at run time.
    BOOST_DESCRIBE_CLASS(ShopMerchantCategoryView, (ShopCategoryView), (), (),
                         (_merchantResourceId, _name, _description, _refreshTimer, _refreshCost, _refreshIcon,
                          _refreshButton, _refreshTextColor, _notEnoughResourceColor, _stockChangedText))

private:
    // Dereferences the presenter, so no update may come before Construct.
    void Updated() override { _presenter->OnUpdateTick(); }
    // Returns an empty Ref if no tile shows the item.
    Ref<ShopMerchantProductView> FindProductView(const Guid& itemId) const;

    std::shared_ptr<ShopMerchantCategoryPresenter> _presenter;
    // Not owned, like the pool below; both are null until Construct.
    const TextMessageFactory* _textMessageFactory = nullptr;
    const GameObjectPoolOf<ShopMerchantProductView>* _productViewObjectPool = nullptr;
    std::string _merchantResourceId; // the currency of the merchant shown
    std::string _stockChangedText;   // said when a restock has taken the item that was being confirmed
    Ref<Label> _name, _description, _refreshTimer, _refreshCost;
    Ref<Image> _refreshIcon;
    Ref<Button> _refreshButton;
    Color _refreshTextColor, _notEnoughResourceColor;
    // The tiles now on display, at most one for each item id as long as AddItem follows a failed
    // TryUpdateItem.
    std::vector<Ref<ShopMerchantProductView>> _productViews;
};

} // namespace Korvane::Client
