#pragma once
#include "client/services/payment/PaymentService.h"
#include "client/store/shop/confirmation/OfferPurchaseConfirmationDialogViewBase.h"

namespace Korvane::Client {

class OfferPromotionDialogPresenter;
class OfferPromotionRewardItemFactory;

/// `UiId::OfferPromotionDialog`: advertises an offer and sells it. Its picture shows what the offer contains.
class OfferPromotionDialogView : public OfferPurchaseConfirmationDialogViewBase {
public:
    void Construct(std::shared_ptr<OfferPromotionDialogPresenter> presenter,
                   const OfferPromotionRewardItemFactory& rewardItemFactory);
    void Set(const IProduct& product, const std::string& oldProductPrize);

    /// Writes the amounts into the picture, and hides what isn't in the offer.
    void SetPicturedRewards(const OrderedMap<std::string, std::uint32_t>& amounts);
    /// Lists a reward that is not in the picture.
    void AddResource(const std::string& icon, int amount);
    /// An empty text hides the element.
    void SetOldProductPrize(const std::string& oldProductPrice);
    void SetTimeRemaining(const std::string& timeRemaining);
    void SetPurchasable(bool isPurchasable) { _purchaseButton->interactable = isPurchasable; }
    BOOST_DESCRIBE_CLASS(OfferPromotionDialogView, (OfferPurchaseConfirmationDialogViewBase), (), (),
                         (_oldLocalizedPrizeText, _oldLocalizedPrizeContainer, _timeRemainingText,
                          _timeRemainingContainer, _picturedRewards))

private:
    void Updated() override;

    std::shared_ptr<OfferPromotionDialogPresenter> _presenter;
    const OfferPromotionRewardItemFactory* _rewardItemFactory = nullptr;
    Ref<Label> _oldLocalizedPrizeText, _timeRemainingText;
    Ref<SceneObject> _oldLocalizedPrizeContainer, _timeRemainingContainer, _picturedRewards;
};

} // namespace Korvane::Client
