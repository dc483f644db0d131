#pragma once
#include "sandbox/Player.h"

namespace Korvane::Sandbox {

/// Opens a battle: its context gets what the client can't know.
Combat::CombatContext StartBattle(Player& player, Combat::CombatContext context);

/// The battle with that signature. Throws a Refusal when it is not among the newest ones.
const StartedBattle& GetBattle(const Player& player, const std::string& signature);
/// Grants what the battle has won. Once it is won, the same result comes again and nothing else happens.
Combat::CombatResult WinBattle(Player& player, const std::string& signature, int rating);

/// Wins a dungeon again that was won with all stars, as often as told.
Combat::CombatResult WinQuickly(Player& player, const std::string& dungeonId, std::optional<int> times);
/// Wins each dungeon with all stars, free of charge.
LootResults WinForTest(Player& player, const std::vector<std::string>& dungeonIds);

Combat::MultiplayerStatus GetMultiplayerStatus(const Player& player, const Combat::CombatEventContext& context);

} // namespace Korvane::Sandbox
