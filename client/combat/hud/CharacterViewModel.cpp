#include "client/combat/hud/CharacterViewModel.h"

namespace Korvane::Client {

void CharacterViewModel::RefreshHealth() { CurrentHitPoints = CurrentHitPoints - FixedPoint(25); }

CharacterViewModel CharacterViewModelFactory::Create(std::string assetsId) {
    return {FixedPoint(CharacterStartingHealth), FixedPoint(CharacterStartingHealth), std::move(assetsId)};
}

} // namespace Korvane::Client
