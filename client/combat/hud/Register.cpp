#include "client/combat/hud/Register.h"

namespace Korvane::Client {

void RegisterCombatHud() {
    RegisterBarsAndOverlays();
    RegisterClassicControls();
    RegisterEndScreens();
    RegisterHand();
}

} // namespace Korvane::Client
