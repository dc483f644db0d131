#pragma once
#include "sandbox/Player.h"

// Counters that start anew with each day or month. Reading one of a day that has none gives zeros.

namespace Korvane::Sandbox {

/// Today's date on the player's clock.
DateTime GetToday(const Player& player);

DayCounters GetDay(const Player& player, DateTime date);
/// To be changed. Forgets what lies further back than yesterday.
DayCounters& ChangeDay(Player& player, DateTime date);

SeasonCounters GetSeason(const Player& player, DateTime date);
SeasonCounters& ChangeSeason(Player& player, DateTime date);

} // namespace Korvane::Sandbox
