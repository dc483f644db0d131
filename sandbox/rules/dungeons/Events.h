#pragma once
#include "combat_engine/creation/CombatContext.h"
#include "sandbox/GameData.h"
#include "sandbox/Player.h"

namespace Korvane::Sandbox {

/// The current or next instance of every event. The weekly instances of an event share one id.
std::vector<EventInstance> GetEventInstances(const Player& player);
/// Allows an hour more, for who is choosing the team when the event ends.
bool IsRunning(const GameData& data, const std::string& eventId);
/// Grants the rewards of event instances that have ended since the last call, once each. The player finds the current
/// ones as they were left, also after the machine's date was wrong.
void SettleEvents(Player& player);

/// The simulated players on the leaderboards, strongest first.
std::vector<PublicPlayerProfile> GetRivals(const GameData& data);

// ---- leaderboards: that of an event's run, of a shared battle, or of all players by their stars -------------------

/// Between two runs, how the last one has ended.
std::vector<LeaderboardEntry> GetLeaderboard(const Player& player, const Guid& instanceId);
std::vector<LeaderboardEntry> GetLeaderboard(const Player& player, const Combat::CombatEventContext& battle);
std::vector<LeaderboardEntry> GetLeaderboard(const Player& player, const std::string& boardId);

} // namespace Korvane::Sandbox
