/*
 * Adds the component types of the classic battle controls, the tooltips, the details dialog and
 * the turn order to the component registry. RegisterClassicControls is the entry point, reached
 * through RegisterCombatHud, and it takes in the tooltip group by way of a helper private to this
 * source. Nothing is created here; the calls only make types known.
 */
#include "client/combat_hud/Install.h"
#include "client/combat_hud/bars/CharacterBar.h"
#include "client/combat_hud/classic/AbilitiesPresenter.h"
#include "client/combat_hud/classic/AbilityButton.h"
#include "client/combat_hud/classic/AutoCombatPresenters.h"
#include "client/combat_hud/classic/RoomIndicator.h"
#include "client/combat_hud/details/DetailsDialog.h"
#include "client/combat_hud/details/StatusEffectDetail.h"
#include "client/combat_hud/tooltips/AbilityTooltipPresenter.h"
#include "client/combat_hud/tooltips/TooltipPresenter.h"
#include "client/combat_hud/turn_order/TurnOrderPresenter.h"
#include "client/foundation/messages/ITinyMessengerService.h"
#include "client/foundation/objects/GameObjectPoolService.h"
#include "client/foundation/screens/IUiService.h"
#include "client/heroes/abilities/HeroScreenAbilitiesContainers.h"
#include "client/heroes/collection/MainSceneListItemPoolInitializer.h"
#include "client/widgets/controls/Tab.h"
#include "engine/assets/Types.h"

namespace Korvane::Client {

// Kept static because RegisterClassicControls is its only caller; a tooltip type added here needs
// no change to the shared header.
static void RegisterTooltips() {
    ComponentTypes::Add<AbilityInfoCooldownView>();
    ComponentTypes::Add<AbilityTooltipInfoContainer>();
    ComponentTypes::Add<AbilityTooltipPresenter>();
    // AbilityButton refers to a HoverableButton for its clicks and hovers, so the two types are
    // used together although they are registered in different functions.
    ComponentTypes::Add<HoverableButton>();
    ComponentTypes::Add<TooltipInfoContainer>();
    ComponentTypes::Add<TooltipPresenter>();
}

void RegisterClassicControls() {
    RegisterTooltips();
    ComponentTypes::Add<AbilitiesPresenter>();
    ComponentTypes::Add<AbilityButton>();
    // AutoCombatAiModePresenter drives a list of AutoCombatModeButton, so both types belong in
    // this list.
    ComponentTypes::Add<AutoCombatAiModePresenter>();
    ComponentTypes::Add<AutoCombatInputModePresenter>();
    ComponentTypes::Add<AutoCombatModeButton>();
    ComponentTypes::Add<DetailsDialog>();
    ComponentTypes::Add<RoomIndicator>();
    ComponentTypes::Add<StatusEffectDetail>();
    ComponentTypes::Add<TurnOrderCharacterIcon>();
    ComponentTypes::Add<TurnOrderPresenter>();
}

} // namespace Korvane::Client
