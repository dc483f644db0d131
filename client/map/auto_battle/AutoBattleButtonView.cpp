/*
 * Connects the button's controls to the presenter, which receives the clicks and answers by
 * switching the overlay and the two contents.
 */
#include "client/map/auto_battle/AutoBattleButtonView.h"

namespace Korvane::Client {

void AutoBattleButtonView::Started() {
    // Comes before the click listener, because OnClicked uses the view and the node id that Setup
    // stores.
    _presenter->Setup({*this, *this});
    Listen(_button->Clicked, [this] { _presenter->OnClicked(); });
}

void AutoBattleButtonView::SetButtonEnabled(bool value) {
    _button->interactable = value;
    _disabledOverlay->SetActive(!value);
}

void AutoBattleButtonView::SetBattlesMaxedOut(bool hasMaxedOutResets) {
    _maxedOutContent->SetActive(hasMaxedOutResets);
    _normalContent->SetActive(!hasMaxedOutResets);
}

} // namespace Korvane::Client
