#pragma once
#include "client/services/tutorial/FtueRecords.h"
#include "client/tutorial/combat_state/CharacterRepositoryAdapter.h"
#include "combat_engine/creation/CombatantFactories.h"
#include "combat_engine/state/CombatState.h"

namespace Korvane::Gateway {
struct BlueprintClients;
}

namespace Korvane::Client {

/// Builds a scripted battle's state on the device. Its heroes are as the game data defines them, whatever the player's
/// own have become, so a script's numbers always fit.
class FtueCombatStateFactory {
public:
    FtueCombatStateFactory(const Gateway::BlueprintClients& blueprints, const ICharacterService& characterService,
                           Guid playerId);

    /// The state has no random generator and no turn order. Both throw for an unknown character.
    std::shared_ptr<Combat::CombatState> CreateCombatState(std::shared_ptr<const Model::Dungeon> dungeon,
                                                           const std::vector<FtueCharacterPtr>& heroes);
    std::vector<Combat::CombatantState> CreatePlayerCombatants(const std::vector<FtueCharacterPtr>& heroes);

private:
    const CharacterRepositoryAdapter _characters;
    Combat::CombatantStateFactory _combatantStateFactory;
    Combat::NpcCombatantFactory _npcCombatantFactory{_characters};
    const Guid _playerId;
};

} // namespace Korvane::Client
