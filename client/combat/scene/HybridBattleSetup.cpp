/*
 * Hands the battle's heroes and dungeon to the combat service and registers one pool for each
 * flash effect, so it needs a combat state whose teams and dungeon are already filled.
 */
#include "client/combat/scene/HybridBattleSetup.h"
#include "client/combat/CombatService.h"
#include "client/foundation/objects/GameObjectPoolService.h"
#include "client/services/roster/ICharacterService.h"

namespace Korvane::Client {

void SetUpHybridBattle(const CombatServices& services, const Combat::CombatState& combatState,
                       std::initializer_list<Engine::Template<ParticleSystemPoolable>> flashEffects) {
    CharacterModels heroes;
    // The models are looked up by character id and keep the order of the player team.
    for (const auto& hero : combatState.Players.Combatants)
        heroes.push_back(services.CharacterService.GetByCharacterId(hero.Character->Id));
    services.CombatService.SetCurrentCombatants(std::move(heroes));
    services.CombatService.SetDungeonBlueprint(combatState.Dungeon.Dungeon);
    // Each pool is registered under the name of the effect's own object.
    for (const auto& effect : flashEffects) services.GameObjectPoolService.AddPool(*effect, effect->object().name);
}

} // namespace Korvane::Client
