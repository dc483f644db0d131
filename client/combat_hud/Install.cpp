#include "client/combat_hud/Install.h"

namespace Korvane::Client {

void RegisterCombatHud() {
    RegisterBarsAndOverlays();
    RegisterCards();
    RegisterCharacterViews();
    RegisterHand();
}

} // namespace Korvane::Client
