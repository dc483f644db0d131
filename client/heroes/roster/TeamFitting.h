#pragma once
#include "client/heroes/roster/TeamService.h"
#include "client/map/dungeons/DungeonService.h"

/// How a team is made to fit a dungeon. Nothing is saved: `TeamService::SetCharactersInTeam` does that.
namespace Korvane::Client {

/// A team with the heroes for which a dungeon asks: those asked for by name, then others that fit, first those who are
/// in the team already, then the weakest, and at last the rest of the team. Throws a NotSupportedException for a mix of
/// requirements that no team can meet.
CharacterModels GetTeamWithRequiredHeroes(const std::vector<DungeonRequiredHeroResult>& required,
                                          const CharacterModels& existingTeam);

/// The player's heroes that fulfil each of the sets alone.
CharacterModels GetFittingHeroes(const EntryRequirementsModels& requirements, const ICharacterService& characters,
                                 const EntryRequirementsValidator& validator);

/// Leaves out heroes that fulfil none of the sets, and fills free places with others that fulfil all.
CharacterModels FitTeam(CharacterModels team, const EntryRequirementsModels& requirements,
                        const ICharacterService& characters, const EntryRequirementsValidator& validator);

} // namespace Korvane::Client
