#include "client/combat_hud/Install.h"
#include "client/combat_hud/BuffView.h"
#include "client/combat_hud/CharacterBar.h"
#include "client/combat_hud/CombatText.h"
#include "engine/assets/Types.h"

namespace Korvane::Client {

void RegisterCombatHud() {
    Engine::ComponentTypes::Add<BuffView>();
    Engine::ComponentTypes::Add<CharacterBar>();
    Engine::ComponentTypes::Add<CombatText>();
}

} // namespace Korvane::Client
