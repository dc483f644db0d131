#include "client/store/offers/OfferPromotionDialogView.h"
#include "client/store/offers/OfferPromotionDialogPresenter.h"

namespace Korvane::Client {

void OfferPromotionDialogView::Set(const IProduct& product, const std::string& oldProductPrize) {
    _presenter->Setup(*this, product, oldProductPrize);
}

void OfferPromotionDialogView::SetOldProductPrize(const std::string& oldProductPrice) {
    _oldLocalizedPrizeText->text = oldProductPrice;
    _oldLocalizedPrizeContainer->SetActive(!oldProductPrice.empty());
}

void OfferPromotionDialogView::SetTimeRemaining(const std::string& timeRemaining) {
    _timeRemainingText->text = timeRemaining;
    _timeRemainingContainer->SetActive(!timeRemaining.empty());
}

void OfferPromotionDialogView::Updated() { _presenter->OnUpdateTick(); }

} // namespace Korvane::Client
