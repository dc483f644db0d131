#include "client/combat_hud/Install.h"

namespace Korvane::Client {

void RegisterCombatHud() {
    RegisterBarsAndOverlays();
    RegisterCards();
    RegisterCharacterViews();
    RegisterEndScreens();
    RegisterHand();
}

} // namespace Korvane::Client
