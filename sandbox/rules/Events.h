#pragma once
#include "combat_engine/creation/CombatContext.h"
#include "sandbox/GameData.h"
#include "sandbox/Player.h"

namespace Korvane::Sandbox {

/// The present or next run of every event. A run that has ended gives its record to the one a week later.
std::vector<EventInstance> GetRuns(const Player& player);
/// Also true for players whose clocks differ from ours by their time zone.
bool IsRunning(const GameData& data, const std::string& eventId);
/// Pays the rewards of runs that have ended since the last call.
void SettleEvents(Player& player);

/// The made-up players on the leaderboards, the strongest first.
std::vector<PublicPlayerProfile> GetRivals(const GameData& data);

// ---- leaderboards: that of an event's run, of a shared battle, or of all players by their stars -------------------

std::vector<LeaderboardEntry> GetBoard(const Player& player, const Guid& runId);
std::vector<LeaderboardEntry> GetBoard(const Player& player, const Combat::CombatEventContext& battle);
std::vector<LeaderboardEntry> GetBoard(const Player& player, const std::string& boardId);

} // namespace Korvane::Sandbox
