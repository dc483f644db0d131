#pragma once
#include "client/combat/CombatServices.h"
#include "client/widgets/ParticleSystemPoolable.h"
#include "engine/assets/Asset.h"

namespace Korvane::Combat {
class CombatState;
}

namespace Korvane::Client {

/// Tells the Hybrid screen the battle's heroes and dungeon, and adds the pools of the heroes' flashes.
void SetUpHybridBattle(const CombatServices& services, const Combat::CombatState& combatState,
                       std::initializer_list<Engine::Template<ParticleSystemPoolable>> flashEffects);

} // namespace Korvane::Client
