#pragma once
#include "sandbox/Player.h"

namespace Korvane::Sandbox {

inline constexpr std::size_t TeamSize = 4;

/// Gives the player a hero, without a price.
PlayerCombatant& AddHero(Player& player, const Character& character);
/// Lists the abilities that the hero has in this game data, and keeps their levels.
void UpdateAbilities(const GameData& data, PlayerCombatant& hero);
/// To be called when the level, the stars or the tier have changed.
void UpdateStats(const GameData& data, PlayerCombatant& hero);

ProgressionResult LevelUpHero(Player& player, const Guid& heroId);
ProgressionResult StarUpHero(Player& player, const Guid& heroId);
ProgressionResult AscendHero(Player& player, const Guid& heroId);
ProgressionResult UnlockHero(Player& player, const Guid& characterId);

/// An empty one.
PlayerTeam& AddTeam(Player& player);
/// In team order.
std::vector<std::shared_ptr<PlayerCombatant>> GetTeamHeroes(const Player& player, const Guid& teamId);
/// Empty ids are empty slots.
PlayerTeam SetTeamHeroes(Player& player, const Guid& teamId, const std::vector<Guid>& heroIds);
PlayerTeam SetTeamLeader(Player& player, const Guid& teamId, const Guid& heroId);

} // namespace Korvane::Sandbox
