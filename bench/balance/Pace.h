#pragma once
#include "bench/balance/FreePlayer.h"

namespace Korvane::Sandbox {

/// The days on which the islands fell, and what a day brings.
void PrintPace(const GameData& data, const std::vector<FreePlayer::Campaign>& campaigns);

/// Of a kind of player: `once`, `thrice`, `offer`, `offers` or `events`.
Habits GetHabits(const std::string& kind);
/// The pace, the days on which heroes were met and the month's pass was full, the places fought in the last week, and
/// what lies unused at the end.
void PrintMonth(const GameData& data, const Habits& habits, int players, int firstSeed, int days);

/// On which day the last boss falls to a player who only goes on and tries again, by how often it comes.
void PrintRush(const GameData& data, int players, int firstSeed, int maxDays);

} // namespace Korvane::Sandbox
