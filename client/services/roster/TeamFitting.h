#pragma once
#include "client/services/dungeons/DungeonService.h"
#include "client/services/roster/TeamService.h"

/// Builds teams that meet a dungeon's requirements. Nothing is saved: use `TeamService::SetCharactersInTeam` for that.
namespace Korvane::Client {

/// Builds a team in this order: heroes required by name, matching heroes already in the team, other matching heroes
/// from the weakest up, then the rest of the existing team. Throws a NotSupportedException for a combination of
/// requirements that no team can meet.
CharacterModels GetTeamWithRequiredHeroes(const std::vector<DungeonRequiredHeroResult>& required,
                                          const CharacterModels& existingTeam);

/// The unlocked heroes that individually meet every requirement set.
CharacterModels GetFittingHeroes(const EntryRequirementsModels& requirements, const ICharacterService& characters,
                                 const EntryRequirementsValidator& validator);

/// Leaves out heroes that fulfil none of the sets, and fills free slots with others that fulfil all.
CharacterModels FitTeam(CharacterModels team, const EntryRequirementsModels& requirements,
                        const ICharacterService& characters, const EntryRequirementsValidator& validator);

} // namespace Korvane::Client
