/*
 * Connects the dialog's slider and buttons to the presenter and shows the numbers that come back.
 * The slider also stores the limits, with which the current number is compared to enable the step
 * buttons.
 */
#include "client/map/auto_battle/MultiAutoBattleDialogView.h"
#include "client/foundation/text/Presentation.h"

namespace Korvane::Client {

void MultiAutoBattleDialogView::InitializeInternal() {
    // Runs before the listeners exist, so nothing that it does to the slider reaches the presenter
    // as input.
    _presenter->Setup({*this, *this});
    // The slider reports a float, so it is rounded to whole battles: 2.6 becomes 3.
    Listen(_numBattlesSlider->Changed, [this](float value) { _presenter->SetNumBattles(std::lround(value)); });
    Listen(_numBattlesIncreaseButton->Clicked, [this] { _presenter->OnNumBattlesIncrease(); });
    Listen(_numBattlesDecreaseButton->Clicked, [this] { _presenter->OnNumBattlesDecrease(); });
    Listen(_autoBattleCostView->Clicked, [this] { _presenter->OnAutoBattleButtonClicked(); });
    RegisterCloseButton(*_closeButton);
}

void MultiAutoBattleDialogView::SetMaxNumBattles(int numBattles) {
    _numBattlesSlider->maximum = numBattles;
    // With a single possible battle there is nothing to choose: 1 > 1 is false and the slider is
    // locked.
    _numBattlesSlider->interactable = numBattles > _numBattlesSlider->minimum;
}

void MultiAutoBattleDialogView::SetCurrentNumBattles(int numBattles) {
    _countText->text = ToPresentation(numBattles);
    // A plain change would raise Changed, which leads through the presenter back to this method.
    _numBattlesSlider->SetSilently(numBattles);
    _numBattlesDecreaseButton->interactable = numBattles > _numBattlesSlider->minimum;
    _numBattlesIncreaseButton->interactable = numBattles < _numBattlesSlider->maximum;
}

} // namespace Korvane::Client
