/*
 * Gathers the six registration functions of the combat HUD behind one call.
 */
#include "client/combat_hud/Install.h"

namespace Korvane::Client {

void RegisterCombatHud() {
    RegisterBarsAndOverlays();
    RegisterCards();
    RegisterCharacterViews();
    RegisterClassicControls();
    RegisterEndScreens();
    RegisterHand();
}

} // namespace Korvane::Client
