#pragma once
#include "sandbox/Player.h"

// Daily and monthly counters. A period without an entry reads as zeros. The machine's date may be wrong, so entries are
// dropped for their number and never for their date.

namespace Korvane::Sandbox {

/// Today's date on the player's clock.
DateTime GetToday(const Player& player);

/// The entry, created if needed. Then the one that was created first is dropped if there are too many.
template <class Counters>
Counters& GetAndPrune(OrderedMap<std::string, Counters>& all, const std::string& key, std::size_t maximum) {
    if (!all.contains(key) && all.size() >= maximum) all.erase(std::string(all.begin()->first));
    return all[key];
}

DayCounters GetDay(const Player& player, DateTime date);
DayCounters& GetMutableDay(Player& player, DateTime date);

SeasonCounters GetSeason(const Player& player, DateTime date);
SeasonCounters& GetMutableSeason(Player& player, DateTime date);

} // namespace Korvane::Sandbox
