#pragma once
#include "sandbox/Player.h"

// Daily and monthly counters. A period without an entry reads as zeros.

namespace Korvane::Sandbox {

/// Today's date on the player's clock.
DateTime GetToday(const Player& player);

DayCounters GetDay(const Player& player, DateTime date);
/// Creates the entry if needed and drops outdated ones.
DayCounters& GetMutableDay(Player& player, DateTime date);

SeasonCounters GetSeason(const Player& player, DateTime date);
SeasonCounters& GetMutableSeason(Player& player, DateTime date);

} // namespace Korvane::Sandbox
