/*
 * Shows the offer promotion and leaves the decisions to its presenter. Set hands the view to the
 * presenter, which calls back into the setters here, and Updated passes the ticks on. Construct
 * must come first, since both use the presenter unchecked.
 */
#include "client/store/offers/OfferPromotionDialogView.h"
#include "client/heroes/rewards/items/RewardItemFactory.h"
#include "client/store/offers/OfferPromotionDialogPresenter.h"

namespace Korvane::Client {

void OfferPromotionDialogView::Construct(std::shared_ptr<OfferPromotionDialogPresenter> presenter,
                                         const OfferPromotionRewardItemFactory& rewardItemFactory) {
    _presenter = std::move(presenter);
    // Kept as a plain pointer, so the factory must outlive the view.
    _rewardItemFactory = &rewardItemFactory;
}

void OfferPromotionDialogView::Set(const IProduct& product, const std::string& oldProductPrize) {
    _presenter->Setup(*this, product, oldProductPrize);
}

void OfferPromotionDialogView::SetPicturedRewards(const OrderedMap<std::string, std::uint32_t>& amounts) {
    for (auto& tile : _picturedRewards->children()) {
        // A tile's name is the key of its amount: with only {"a": 5}, the tile "a" shows "5" and
        // the others are hidden. An amount without a tile is passed over. A tile that can be shown
        // needs a child "Amount" with a label.
        const auto found = amounts.find(tile.name);
        tile.SetActive(found != amounts.end());
        if (tile.active()) tile.Find("Amount")->Get<Label>()->text = std::to_string(found->second);
    }
}

void OfferPromotionDialogView::AddResource(const std::string& icon, int amount) {
    _rewardItemFactory->Create(icon, amount, ResourceContentRoot);
}

void OfferPromotionDialogView::SetOldProductPrize(const std::string& oldProductPrice) {
    _oldLocalizedPrizeText->text = oldProductPrice;
    // Hides the container, not just the text, so that whatever else it holds disappears too.
    _oldLocalizedPrizeContainer->SetActive(!oldProductPrice.empty());
}

void OfferPromotionDialogView::SetTimeRemaining(const std::string& timeRemaining) {
    _timeRemainingText->text = timeRemaining;
    _timeRemainingContainer->SetActive(!timeRemaining.empty());
}

void OfferPromotionDialogView::Updated() { _presenter->OnUpdateTick(); }

} // namespace Korvane::Client
