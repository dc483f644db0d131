/*
 * Puts the presenter's decisions on screen and sends taps and ticks back to it. Tiles come from a
 * pool and are listed in _productViews while they show an item; lookups go through that list by
 * item id. Updates, animations and the position of the buying message all depend on this lookup
 * and cope with a missing tile.
 */
#include "client/store/merchant/ShopMerchantCategoryView.h"
#include "client/services/resources/ResourceAssets.h"
#include "client/store/shop/ShopFeedback.h"
#include "client/widgets/messages/TextMessage.h"

namespace Korvane::Client {

void ShopMerchantCategoryView::Construct(std::shared_ptr<ShopMerchantCategoryPresenter> presenter,
                                         const TextMessageFactory& textMessageFactory,
                                         const GameObjectPoolOf<ShopMerchantProductView>& productViewObjectPool) {
    _presenter = std::move(presenter);
    // Only the addresses are kept, so the factory and the pool must outlive this view.
    _textMessageFactory = &textMessageFactory;
    _productViewObjectPool = &productViewObjectPool;
}

void ShopMerchantCategoryView::Initialize() {
    // A tap that comes before Setup has loaded the merchant is ignored by the presenter.
    Listen(_refreshButton->Clicked, [this] { _presenter->OnRefreshButtonClicked(); });
    _presenter->Setup({*this, *this}, _merchantResourceId);
}

void ShopMerchantCategoryView::SetMerchant(const std::string& name, const std::string& description) {
    _name->text = name;
    _description->text = description;
}

void ShopMerchantCategoryView::SetRefreshButton(const std::string& iconAssetPath, const std::string& refreshCost) {
    _refreshIcon->sprite = LoadResourceIcon(iconAssetPath);
    _refreshCost->text = refreshCost;
}

void ShopMerchantCategoryView::UpdateRefreshButtonAvailability(bool hasResource) {
    // Only the colour changes. The button still takes taps, and the presenter answers one that
    // can't be paid with a message.
    _refreshCost->color = hasResource ? _refreshTextColor : _notEnoughResourceColor;
}

// ---- tiles

Ref<ShopMerchantProductView> ShopMerchantCategoryView::FindProductView(const Guid& itemId) const {
    const auto found = std::ranges::find(_productViews, itemId, [](const auto& tile) { return tile->ItemId(); });
    return found == _productViews.end() ? Ref<ShopMerchantProductView>() : *found;
}

void ShopMerchantCategoryView::AddItem(const PlayerMerchantItem& item, const Merchant& merchant) {
    auto& tile = _productViewObjectPool->GetItem(ContentRoot);
    tile.Set(item, merchant, [this](const Guid& itemId) { _presenter->OnProductViewClicked(itemId); });
    PopIn(tile.object());
    // Listed here so that later updates find the tile instead of adding a second one for the same
    // item.
    _productViews.emplace_back(tile);
}

bool ShopMerchantCategoryView::TryUpdateItem(const PlayerMerchantItem& item, bool hasResource, std::int64_t amount) {
    const auto tile = FindProductView(item.Id);
    if (!tile) return false;
    tile->Refresh(hasResource, amount);
    tile->SetState(item.Consumed);
    return true;
}

void ShopMerchantCategoryView::ReturnInvalidProductViews(const PlayerMerchant& stock) {
    // The predicate also hands the tile back to the pool, so a tile leaves the list in the same
    // step. With tiles A, B and C and a stock of B and D, A and C are returned and B stays; D then
    // gets a tile through AddItem.
    std::erase_if(_productViews, [&](const auto& tile) {
        if (std::ranges::any_of(stock.Items, [&](const auto& item) { return item->Id == tile->ItemId(); }))
            return false;
        _productViewObjectPool->ReturnItem(*tile);
        return true;
    });
}

void ShopMerchantCategoryView::PlayPurchased(const Guid& itemId) {
    if (const auto tile = FindProductView(itemId)) tile->PlayPurchased();
}

// ---- messages

void ShopMerchantCategoryView::ShowNotEnoughResourcesToBuyMessage(const std::string& message, const Guid& itemId) {
    const auto tile = FindProductView(itemId);
    // Without a tile the message is created with no position.
    _textMessageFactory->Create(object(), message, tile ? std::optional(tile->object().WorldPosition()) : std::nullopt);
}

void ShopMerchantCategoryView::ShowNotEnoughResourcesToRefreshMessage(const std::string& message) {
    _textMessageFactory->Create(object(), message, _refreshButton->object().WorldPosition());
}

void ShopMerchantCategoryView::ShowStockChangedMessage() {
    // Shown at the centre of the content area, as the item it concerns may no longer have a tile.
    _textMessageFactory->Create(object(), _stockChangedText,
                                ContentRoot->ToWorld(vec3(ContentRoot->rect().center(), 0)));
}

} // namespace Korvane::Client
