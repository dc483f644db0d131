#pragma once
#include "client/services/roster/CharacterModel.h"
#include "tests/client/Navigator.h"

/// What a sensible player does with its heroes.
namespace Korvane::Client {

/// The strongest heroes that may enter the dungeon, given the colours of its enemies.
CharacterModels ChooseTeam(const std::string& dungeonId);
/// On the battle preparation screen: puts these heroes in the slots.
void AssembleTeam(const Navigator& navigator, const CharacterModels& team);
/// From the hub and back: unlocks every hero that it can, and buys the dungeon's team all stars, masteries and levels
/// that it can pay for.
void UpgradeHeroes(const Navigator& navigator, const std::string& dungeonId);

} // namespace Korvane::Client
