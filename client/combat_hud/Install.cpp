#include "client/combat_hud/Install.h"

namespace Korvane::Client {

void RegisterCombatHud() {
    RegisterBarsAndOverlays();
    RegisterCharacterViews();
}

} // namespace Korvane::Client
