/*
 * A dialog whose controls are driven by a presenter through the view interface. Construct must
 * supply the presenter before InitializeInternal runs. The slider holds the limits of the number,
 * so the view keeps no copy of them.
 */
#pragma once
#include "client/foundation/screens/UiBase.h"
#include "client/map/auto_battle/MultiAutoBattleDialogPresenter.h"
#include "client/widgets/resources/ResourceCostView.h"
#include "engine/ui/controls/Slider.h"

namespace Korvane::Client {

/// `UiId::MultiAutoBattleDialog`, for the dungeon in `CurrentDungeonIdState`.
class MultiAutoBattleDialogView : public UiBase, public IMultiAutoBattleDialogView {
public:
    void Construct(std::shared_ptr<MultiAutoBattleDialogPresenter> presenter) { _presenter = std::move(presenter); }

    // Setup follows this with SetTotalCost, which puts in the cost of the chosen number.
    void SetupCost(const ResourceModel& costResource) override { _autoBattleCostView->Set(costResource, 0); }
    // Has to come before SetMaxNumBattles and SetCurrentNumBattles, which both read this minimum
    // from the slider.
    void SetMinNumBattles(int numBattles) override { _numBattlesSlider->minimum = numBattles; }
    void SetMaxNumBattles(int numBattles) override;
    void SetCurrentNumBattles(int numBattles) override;
    void SetTotalCost(int cost) override { _autoBattleCostView->SetExpectedAmount(cost); }
    void SetAutoBattleButtonEnabled(bool value) override { _autoBattleButton->interactable = value; }

    // Describes the references to controls; the presenter is not among them, since Construct
    // passes it in.
    BOOST_DESCRIBE_CLASS(MultiAutoBattleDialogView, (UiBase), (), (),
                         (_autoBattleCostView, _autoBattleButton, _countText, _numBattlesDecreaseButton,
                          _numBattlesIncreaseButton, _closeButton, _numBattlesSlider))

private:
    void InitializeInternal() override;

    // Shows the price and also raises the click that starts the battles.
    Ref<ResourceCostView> _autoBattleCostView;
    Ref<Label> _countText;
    Ref<Button> _autoBattleButton, _numBattlesDecreaseButton, _numBattlesIncreaseButton, _closeButton;
    Ref<Slider> _numBattlesSlider;
    std::shared_ptr<MultiAutoBattleDialogPresenter> _presenter;
};

} // namespace Korvane::Client
