/*
 * Turns the character and ability ids that a tutorial blueprint holds into the live combatants of
 * the battle and the abilities of the game data. A combatant that may be absent is looked up with
 * a null answer, and the throwing form is built on that one. Both GetCombatants overloads reduce
 * their blueprint to ids and use the same helpers, so Classic and Hybrid scripts end in the same
 * struct.
 */
#include "client/tutorial/directors/FtueLookups.h"
#include "gateway/ApiGatewayClient.h"
#include "gateway/BlueprintClients.h"
#include <fmt/format.h>

namespace Korvane::Client {
using Combat::CombatantList, Combat::CombatantState;

CombatantState* FindCombatant(const CombatantList& combatants, const Guid& characterId) {
    const auto found = std::ranges::find(combatants, characterId, [](const auto* each) { return each->Character->Id; });
    return found == combatants.end() ? nullptr : *found;
}

CombatantState& GetCombatant(const CombatantList& combatants, const Guid& characterId) {
    if (auto* found = FindCombatant(combatants, characterId)) return *found;
    throw InvalidOperationException(fmt::format("Combatant with Guid {0} was not found", characterId.ToString()));
}

std::shared_ptr<const Model::Ability> GetAbility(const Gateway::ApiGatewayClient& gateway, const Guid& abilityId) {
    if (auto ability = gateway.Blueprints().AbilityRepository->Get(abilityId)) return ability;
    throw InvalidOperationException(
        fmt::format("Ability with Guid {0} is not on the blueprints", abilityId.ToString()));
}

static CombatantList GetTargetCombatants(const CombatantList& combatants, const std::vector<Guid>& characterIds) {
    // Filtering the battle's list rather than the ids keeps its order, and an id that matches no
    // one is dropped without an error. With A, B, C in battle and the ids C, A, C the result is A,
    // C.
    return Filter(combatants, [&](const auto& each) { return std::ranges::count(characterIds, each.Character->Id); });
}

FtueAbilityCombatants GetCombatants(const FtueClassicAbilityExecutionDirectorBlueprint& blueprint,
                                    const CombatantList& allCombatants) {
    // Current and Selected refer to the listed combatants themselves, not to copies, so the result
    // must not outlive them.
    return {.Current = GetCombatant(allCombatants, blueprint.CurrentCharacterGuid),
            .Selected = &GetCombatant(allCombatants, blueprint.SelectedCharacterGuid),
            .Targets = GetTargetCombatants(allCombatants, blueprint.TargetCharacterGuid)};
}

FtueAbilityCombatants GetCombatants(const FtueHybridAbilityExecutionDirectorBlueprint& blueprint,
                                    const CombatantList& allCombatants) {
    std::vector<Guid> targetIds;
    for (const auto& target : blueprint.TargetCharacters) targetIds.push_back(IdOf(target));
    return {.Current = GetCombatant(allCombatants, IdOf(blueprint.CurrentCharacter)),
            .Selected = &GetCombatant(allCombatants, IdOf(blueprint.SelectedCharacter)),
            .Targets = GetTargetCombatants(allCombatants, targetIds)};
}

} // namespace Korvane::Client
