/*
 * Passes the presenter's values on to the widgets, and clicks and updates on to the presenter,
 * which makes the decisions. The presenter must be handed over through `Construct` before the
 * dialog initializes, because `InitializeInternal` and `Updated` use it without a test.
 */
#pragma once
#include "client/foundation/screens/UiBase.h"
#include "client/map/daily_limit/ResetDailyLimitDialogPresenter.h"
#include "client/widgets/resources/ResourceCostView.h"

namespace Korvane::Client {

/// `UiId::ResetDailyLimitDialog`, for the dungeon in `CurrentDungeonIdState`.
class ResetDailyLimitDialogView : public UiBase, public IResetDailyLimitDialogView {
public:
    void Construct(std::shared_ptr<ResetDailyLimitDialogPresenter> presenter) { _presenter = std::move(presenter); }

    void SetTimeRemainingUntilReset(const std::string& timeRemaining) override { _timeRemaining->text = timeRemaining; }
    void SetCost(const ResourceModel& costResource, int cost) override { _resourceCostView->Set(costResource, cost); }
    void ShowOffer(bool value) override;
    // Acts on the button alone; the price is shown or hidden by `ShowOffer`.
    void SetResetButtonEnabled(bool value) override { _resetButton->interactable = value; }
    void CloseDialog() override { Close(); }

    BOOST_DESCRIBE_CLASS(ResetDailyLimitDialogView, (UiBase), (), (),
                         (_timeRemaining, _resourceCostView, _resetButton, _closeButton, _price, _offerInfo,
                          _noResetLeftInfo))

private:
    void InitializeInternal() override;
    void Updated() override { _presenter->OnUpdateTick(); }
    void NavigateToShop();

    Ref<Label> _timeRemaining;
    Ref<ResourceCostView> _resourceCostView;
    Ref<Button> _resetButton, _closeButton;
    Ref<SceneObject> _price, _offerInfo; // shown while a reset is for sale
    // `ShowOffer` sets it opposite to the two above.
    Ref<SceneObject> _noResetLeftInfo;
    // It holds a `Ref` back to this view, which `InitializeInternal` gives it.
    std::shared_ptr<ResetDailyLimitDialogPresenter> _presenter;
};

} // namespace Korvane::Client
