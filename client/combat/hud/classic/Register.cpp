/*
 * Adds the component types of the classic battle HUD to `ComponentTypes`: the ability buttons, the
 * automatic combat controls, the room indicator, the turn order and the details dialog with its
 * effect rows. Registration is a flat list, and no entry uses the result of another.
 */
#include "client/combat/hud/Register.h"
#include "client/combat/hud/bars/CharacterBar.h"
#include "client/combat/hud/classic/AbilitiesPresenter.h"
#include "client/combat/hud/classic/AbilityButton.h"
#include "client/combat/hud/classic/AutoCombatPresenters.h"
#include "client/combat/hud/classic/RoomIndicator.h"
#include "client/combat/hud/details/DetailsDialog.h"
#include "client/combat/hud/details/StatusEffectDetail.h"
#include "client/combat/hud/turn_order/TurnOrderPresenter.h"
#include "client/foundation/messages/ITinyMessengerService.h"
#include "client/foundation/objects/GameObjectPoolService.h"
#include "client/foundation/screens/IUiService.h"
#include "client/heroes/abilities/HeroScreenAbilitiesContainers.h"
#include "client/heroes/collection/MainSceneListItemPoolInitializer.h"
#include "client/widgets/controls/Tab.h"
#include "client/widgets/tooltips/AbilityTooltipPresenter.h"
#include "client/widgets/tooltips/TooltipPresenter.h"
#include "engine/assets/Types.h"

namespace Korvane::Client {

// Some included headers name no type registered here. `Tab`, `CharacterBar` and
// `TooltipPresenter`, for instance, are just forward declared in DetailsDialog.h, yet its
// described members hold them by `Ref`, so their full definitions come from these includes.
void RegisterClassicControls() {
    ComponentTypes::Add<AbilitiesPresenter>();
    ComponentTypes::Add<AbilityButton>();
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
