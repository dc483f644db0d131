/*
 * Adds the component types for the hand, the deck, the move counters and the combat speed control
 * to the component registry. RegisterHand only makes the types known and creates no objects;
 * RegisterCombatHud calls it as its last step.
 */
#include "client/combat/CombatService.h"
#include "client/combat_hud/Install.h"
#include "client/combat_hud/cards/CardView.h"
#include "client/combat_hud/controls/CombatSpeedPresenter.h"
#include "client/combat_hud/hand/CardInfoView.h"
#include "client/combat_hud/hand/DeckAnimationComponent.h"
#include "client/combat_hud/hand/DeckView.h"
#include "client/combat_hud/hand/MergeIndicatorComponent.h"
#include "client/combat_hud/hand/input/DragHandler.h"
#include "client/combat_hud/hand/input/TapHandler.h"
#include "client/combat_hud/moves/MoveAbilityTypeIconComponent.h"
#include "client/combat_hud/moves/MoveCounterView.h"
#include "client/combat_hud/moves/MovesCounterContainerView.h"
#include "engine/assets/ComponentServices.h"
#include "engine/assets/Types.h"

namespace Korvane::Client {

void RegisterHand() {
    ComponentTypes::Add<CardInfoView>();
    ComponentTypes::Add<CombatSpeedPresenter>();
    ComponentTypes::Add<DeckAnimationComponent>();
    ComponentTypes::Add<DeckView>();
    // The empty move counter is a type of its own beside MoveCounterView, so each needs its own
    // entry.
    ComponentTypes::Add<EmptyMoveCounterView>();
    ComponentTypes::Add<MergeIndicatorComponent>();
    ComponentTypes::Add<MoveAbilityTypeIconComponent>();
    ComponentTypes::Add<MoveCounterView>();
    ComponentTypes::Add<MovesCounterContainerView>();
}

} // namespace Korvane::Client
