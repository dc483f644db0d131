/*
 * Registers the status effect settings as an asset type, and the bars, counters, markers and
 * overlays of the combat HUD as component types. It is one flat list that keeps no state of its
 * own.
 */
#include "client/combat/hud/Register.h"
#include "client/combat/hud/bars/CharacterBar.h"
#include "client/combat/hud/bars/CombatText.h"
#include "client/combat/hud/bars/StatusEffectsSettings.h"
#include "client/combat/hud/overlays/CombatMarkers.h"
#include "client/combat/hud/overlays/LandingAbilityOverlay.h"
#include "client/combat/hud/overlays/RoomIndicatorView.h"
#include "client/combat/hud/overlays/WaveTransitionOverlay.h"
#include "client/foundation/messages/ITinyMessengerService.h"
#include "client/foundation/objects/GameObjectPoolService.h"
#include "client/foundation/screens/IUiService.h"
#include "engine/assets/Types.h"
#include "engine/ui/controls/Button.h"

namespace Korvane::Client {

void RegisterBarsAndOverlays() {
    // The settings derive from Engine::Asset and are loaded as a resource, so they go into a
    // different registry from the components below.
    AssetTypes::Add<StatusEffectsSettings>();
    // BuffView and UltimateCounterView get their definitions through CharacterBar.h, so these
    // lines depend on that include too.
    ComponentTypes::Add<BuffView>();
    ComponentTypes::Add<CharacterBar>();
    ComponentTypes::Add<CharacterBarLayout>();
    ComponentTypes::Add<CombatText>();
    ComponentTypes::Add<EnemyTargetMarker>();
    ComponentTypes::Add<LandingAbilityOverlay>();
    ComponentTypes::Add<RoomIndicatorView>();
    ComponentTypes::Add<SelectedAllyMarker>();
    ComponentTypes::Add<TurnMarkerView>();
    ComponentTypes::Add<UltimateCounterView>();
    ComponentTypes::Add<WaveTransitionOverlay>();
}

} // namespace Korvane::Client
