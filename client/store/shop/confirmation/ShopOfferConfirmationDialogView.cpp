/*
 * Puts an offer or a gacha into the widgets of the confirmation dialog. Both `ShowAsync` overloads
 * leave the question to the presenter and return its task, while the setters fill in icons,
 * rewards and price.
 */
#include "client/store/shop/confirmation/ShopOfferConfirmationDialogView.h"
#include "client/heroes/rewards/items/RewardItemFactory.h"
#include "client/store/shop/confirmation/ShopOfferPurchaseConfirmationDialogPresenter.h"
#include "client/store/shop/products/ProductIconFactory.h"

namespace Korvane::Client {

void ShopOfferConfirmationDialogView::Construct(std::shared_ptr<ShopOfferPurchaseConfirmationDialogPresenter> presenter,
                                                const ShopRewardItemFactory& rewardItemFactory,
                                                const IProductIconFactory& iconFactory) {
    _presenter = std::move(presenter);
    _rewardItemFactory = &rewardItemFactory;
    _iconFactory = &iconFactory;
    // Comes last, so that the presenter gets a view whose factories are set.
    _presenter->Initialize(*this);
}

Task<bool> ShopOfferConfirmationDialogView::ShowAsync(const IProduct& product) {
    return _presenter->ConfirmAsync(product);
}

Task<bool> ShopOfferConfirmationDialogView::ShowAsync(const GachaModel& gachaModel) {
    // Only a gacha changes the caption; an offer keeps the authored one.
    _caption->text = _gachaCaption;
    return _presenter->ConfirmAsync(gachaModel);
}

void ShopOfferConfirmationDialogView::SetIcon(const std::string& iconId) {
    _icon->sprite = _iconFactory->Create(iconId);
    _icon->object().SetActive(_icon->sprite != nullptr);
}

void ShopOfferConfirmationDialogView::AddResource(const std::string& icon, const std::string& amount) {
    // Each call adds an item; nothing here removes the earlier ones.
    _rewardItemFactory->Create(icon, amount, ResourceContentRoot);
}

void ShopOfferConfirmationDialogView::SetCostResourceIcon(std::shared_ptr<const Sprite> icon) {
    // Must come before the move, which leaves `icon` null.
    _costResourceIcon->object().SetActive(icon != nullptr);
    _costResourceIcon->sprite = std::move(icon);
}

void ShopOfferConfirmationDialogView::SetAffordable(bool isAffordable) {
    _buttonDisabledOverlay->SetActive(!isAffordable);
    _cost->color = isAffordable ? Color() : _notEnoughResourceColor;
}

} // namespace Korvane::Client
