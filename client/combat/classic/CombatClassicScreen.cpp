/*
 * Shows and hides the parts of the Classic battle screen. Initialization connects the presenters
 * to their models and starts with an empty turn order and hidden abilities; after that, the
 * directors and the scene decide when a hero's abilities appear.
 */
#include "client/combat/classic/CombatClassicScreen.h"
#include "client/combat/hud/classic/AbilitiesPresenter.h"
#include "client/combat/hud/classic/AutoCombatPresenters.h"
#include "client/combat/hud/controls/CombatSpeedPresenter.h"
#include "client/combat/hud/turn_order/TurnOrderPresenter.h"
#include "combat_engine/state/CombatantState.h"

namespace Korvane::Client {

void CombatClassicScreen::InitializeInternal() {
    _turnOrderPresenter->Clear();
    _autoCombatInputModePresenter->Initialize(State().AutoCombatModel);
    _autoCombatAiPresenter->Initialize(State().AutoCombatModel);
    _abilitiesPresenter->Initialize(State().AutoCombatModel);
    _combatSpeedPresenter->Initialize(State().CombatSpeedModel);
    HideCombatantInfo();
}

TurnOrderPresenter& CombatClassicScreen::TurnOrder() const { return *_turnOrderPresenter; }

void CombatClassicScreen::SetCombatantInfo(const Combat::CombatantState& hero) const {
    // The buttons are filled before they are shown, so the previous hero's abilities do not
    // appear.
    _abilitiesPresenter->SetAbilities(*hero.Character, hero.ActiveAbilities);
    _abilitiesPresenter->Show(true);
}

void CombatClassicScreen::HideCombatantInfo() const { _abilitiesPresenter->Show(false); }

// Switches off the presenter's parent object, so everything else under that parent disappears too.
void CombatClassicScreen::HideCombatSpeedInfo() const { _combatSpeedPresenter->object().parent()->SetActive(false); }

void CombatClassicScreen::HideControls() const {
    CloseDetails();
    // Deactivates the children and not the screen's own object, which stays active.
    for (auto& control : object().children()) control.SetActive(false);
}

} // namespace Korvane::Client
