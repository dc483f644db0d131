#include "client/combat/classic/CombatClassicScreen.h"
#include "client/combat_hud/classic/AbilitiesPresenter.h"
#include "client/combat_hud/classic/AutoCombatPresenters.h"
#include "client/combat_hud/controls/CombatSpeedPresenter.h"
#include "client/combat_hud/details/DetailsDialog.h"
#include "client/combat_hud/turn_order/TurnOrderPresenter.h"
#include "client/foundation/screens/IUiService.h"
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
    _abilitiesPresenter->SetAbilities(*hero.Character, hero.ActiveAbilities);
    _abilitiesPresenter->Show(true);
}

void CombatClassicScreen::HideCombatantInfo() const { _abilitiesPresenter->Show(false); }

/// The dialog lies directly above this screen, because a closing overlay also closes everything above it.
void CombatClassicScreen::ShowDetails(const Combat::CombatantState& combatant) {
    if (State().AutoCombatModel->InputMode.Value() != PlayerInputMode::Manual) return;
    auto dialog = uiService().GetById(UiId::DetailsDialog);
    if (!dialog) dialog = uiService().CreateAndShow(UiId::DetailsDialog, {}, *this);
    dynamic_cast<DetailsDialog&>(*dialog).SetCombatant(combatant);
}

void CombatClassicScreen::HideCombatSpeedInfo() const { _combatSpeedPresenter->object().parent()->SetActive(false); }

void CombatClassicScreen::HideControls() const {
    uiService().Close(uiService().GetById(UiId::DetailsDialog));
    HideBackButton();
    HideCombatantInfo();
    HideCombatSpeedInfo();
    TurnOrder().Clear();
    HealthBarsAnchor()->SetActive(false);
}

} // namespace Korvane::Client
