#pragma once
#include "sandbox/Player.h"

namespace Korvane::Sandbox {

/// Starts a battle and fills in the context's server-side fields.
Combat::CombatContext StartBattle(Player& player, Combat::CombatContext context);

/// The battle with that signature. Throws a RequestError when it is not among the newest ones.
const StartedBattle& GetBattle(const Player& player, const std::string& signature);
/// Grants the battle's rewards. Idempotent: repeated calls return the same result.
Combat::CombatResult ResolveBattle(Player& player, const std::string& signature, int rating);

/// Grants `times` victories in a dungeon that was already won with all stars.
Combat::CombatResult ResolveQuickCombat(Player& player, const std::string& dungeonId, std::optional<int> times);
/// Wins each dungeon with all stars, free of charge.
LootResults CompleteDungeonsForDebug(Player& player, const std::vector<std::string>& dungeonIds);

Combat::MultiplayerStatus GetMultiplayerStatus(const Player& player, const Combat::CombatEventContext& context);

} // namespace Korvane::Sandbox
