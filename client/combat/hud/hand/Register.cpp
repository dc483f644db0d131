/*
 * Registers the component types of the hand and of the move counter by adding each to
 * `ComponentTypes`, along with `CombatSpeedPresenter` from the controls. The templates are
 * instantiated here, so the headers of the types have to be included. The calls follow the
 * alphabetical order of the type names.
 */
#include "client/combat/hud/Register.h"
#include "client/combat/CombatService.h"
#include "client/combat/hud/controls/CombatSpeedPresenter.h"
#include "client/combat/hud/hand/CardInfoView.h"
#include "client/combat/hud/hand/DeckAnimationComponent.h"
#include "client/combat/hud/hand/DeckView.h"
#include "client/combat/hud/hand/MergeIndicatorComponent.h"
#include "client/combat/hud/moves/MoveAbilityTypeIconComponent.h"
#include "client/combat/hud/moves/MoveCounterView.h"
#include "client/combat/hud/moves/MovesCounterContainerView.h"
#include "client/presentation/cards/CardView.h"
#include "client/presentation/cards/input/DragHandler.h"
#include "client/presentation/cards/input/TapHandler.h"
#include "engine/assets/ComponentServices.h"
#include "engine/assets/Types.h"

namespace Korvane::Client {

void RegisterHand() {
    ComponentTypes::Add<CardInfoView>();
    ComponentTypes::Add<CombatSpeedPresenter>();
    ComponentTypes::Add<DeckAnimationComponent>();
    ComponentTypes::Add<DeckView>();
    // This type has no header of its own: it comes with MoveCounterView.h, since each pip refers
    // to one as a separate component.
    ComponentTypes::Add<EmptyMoveCounterView>();
    ComponentTypes::Add<MergeIndicatorComponent>();
    ComponentTypes::Add<MoveAbilityTypeIconComponent>();
    ComponentTypes::Add<MoveCounterView>();
    ComponentTypes::Add<MovesCounterContainerView>();
}

} // namespace Korvane::Client
