#pragma once
#include "client/services/payment/PaymentService.h"
#include "client/store/shop/confirmation/OfferPurchaseConfirmationDialogViewBase.h"

namespace Korvane::Client {

class IProductIconFactory;
class ShopOfferPurchaseConfirmationDialogPresenter;
class ShopRewardItemFactory;
struct GachaModel;

/// `UiId::PurchaseConfirmationDialog`: shows what an offer or a gacha contains and costs. It only asks; the caller
/// buys.
class ShopOfferConfirmationDialogView : public OfferPurchaseConfirmationDialogViewBase {
public:
    void Construct(std::shared_ptr<ShopOfferPurchaseConfirmationDialogPresenter> presenter,
                   const ShopRewardItemFactory& rewardItemFactory, const IProductIconFactory& iconFactory);

    /// Call one of them once, on the open dialog. It has closed when the task ends, also by a failure.
    Task<bool> ShowAsync(const IProduct& product);
    Task<bool> ShowAsync(const GachaModel& gachaModel);

    /// Hides the icon if there is none of that name.
    void SetIcon(const std::string& iconId);
    void AddResource(const std::string& icon, const std::string& amount);
    /// Null for a price in money.
    void SetCostResourceIcon(std::shared_ptr<const Sprite> icon);
    /// The button of a price that can't be paid looks disabled, but still takes its tap.
    void SetAffordable(bool isAffordable);
    BOOST_DESCRIBE_CLASS(ShopOfferConfirmationDialogView, (OfferPurchaseConfirmationDialogViewBase), (), (),
                         (_icon, _costResourceIcon, _buttonDisabledOverlay, _cost, _notEnoughResourceColor, _caption,
                          _gachaCaption))

private:
    std::shared_ptr<ShopOfferPurchaseConfirmationDialogPresenter> _presenter;
    const ShopRewardItemFactory* _rewardItemFactory = nullptr;
    const IProductIconFactory* _iconFactory = nullptr;
    Ref<Image> _icon, _costResourceIcon;
    Ref<SceneObject> _buttonDisabledOverlay;
    Ref<Label> _cost, _caption;
    Color _notEnoughResourceColor;
    std::string _gachaCaption; // replaces the caption above the rewards
};

} // namespace Korvane::Client
