#pragma once
#include "client/tutorial/FtueDirectorBlueprints.h"
#include "combat_engine/state/CombatantState.h"

namespace Korvane::Gateway {
class ApiGatewayClient;
}

/// Finds what a script names. It names combatants by their character, so the first one of that character is meant.
namespace Korvane::Client {

/// Null if there is none.
Combat::CombatantState* FindCombatant(const Combat::CombatantList& combatants, const Guid& characterId);
/// Throws an InvalidOperationException if there is none.
Combat::CombatantState& GetCombatant(const Combat::CombatantList& combatants, const Guid& characterId);
/// Throws an InvalidOperationException if the game data has no such ability.
std::shared_ptr<const Model::Ability> GetAbility(const Gateway::ApiGatewayClient& gateway, const Guid& abilityId);

/// Who takes part in a scripted ability.
struct FtueAbilityCombatants {
    Combat::CombatantState& Current;
    Combat::CombatantState* Selected = nullptr; // null: the first target
    Combat::CombatantList Targets;              // in the order of the battle's list
};

/// Both throw if the current or the selected character is not in the battle.
FtueAbilityCombatants GetCombatants(const FtueClassicAbilityExecutionDirectorBlueprint& blueprint,
                                    const Combat::CombatantList& allCombatants);
FtueAbilityCombatants GetCombatants(const FtueHybridAbilityExecutionDirectorBlueprint& blueprint,
                                    const Combat::CombatantList& allCombatants);

} // namespace Korvane::Client
