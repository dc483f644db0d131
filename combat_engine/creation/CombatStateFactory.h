#pragma once
#include "combat_engine/creation/CombatContext.h"
#include "combat_engine/creation/CombatantFactories.h"
#include "combat_engine/state/CombatState.h"

namespace Korvane::Combat {

/// Creates combat states. The same context and game data give the same state on every machine.
class CombatStateFactory {
public:
    CombatStateFactory(const IReadOnlyPlayerTeamRepository& teams, const IReadOnlyDungeonRepository& dungeons,
                       const IReadOnlyCharacterRepository& characters, const IReadOnlyAbilityRepository& abilities,
                       const IRandomFactory& random = MT64RandomFactory::Instance);

    /// Throws an ArgumentException naming the missing or unknown parameter.
    std::shared_ptr<CombatState> Create(const CombatContext& context);
    /// Overload for an already loaded dungeon and team.
    std::shared_ptr<CombatState> Create(std::shared_ptr<const Dungeon> dungeon,
                                        const std::vector<std::shared_ptr<const Combatant>>& players,
                                        std::optional<int> seed);
    /// The enemies that several players fight together.
    std::vector<std::shared_ptr<const Combatant>> GetMultiplayerNpcs(const std::string& dungeonId);

private:
    TeamState CreateTeam(const std::vector<std::shared_ptr<const Combatant>>& combatants, CombatantType type);

    const IReadOnlyPlayerTeamRepository& _teams;
    const IReadOnlyDungeonRepository& _dungeons;
    const IRandomFactory& _random;
    CombatantStateFactory _combatants;
    NpcCombatantFactory _npcs;
};

} // namespace Korvane::Combat
