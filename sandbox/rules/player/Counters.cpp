/*
 * Finds the counters of a day or month by its date text; reads return copies and leave the player
 * unchanged, while the mutable versions create entries and limit their number.
 */
#include "sandbox/rules/player/Counters.h"

namespace Korvane::Sandbox {

DateTime GetToday(const Player& player) { return GetLocalTime(player.Profile).Date(); }

template <class Counters> static Counters Get(const OrderedMap<std::string, Counters>& all, DateTime date) {
    const auto* known = all.Get(date.DateText());
    return known ? *known : Counters();
}

DayCounters GetDay(const Player& player, DateTime date) { return Get(player.Days, date); }
DayCounters& GetMutableDay(Player& player, DateTime date) {
    return GetAndPrune(player.Days, date.DateText(), 10); // two a day, for that in UTC and the player's can differ
}

SeasonCounters GetSeason(const Player& player, DateTime date) { return Get(player.Seasons, date.FirstOfMonth()); }
SeasonCounters& GetMutableSeason(Player& player, DateTime date) {
    // Any day leads to its month's entry: 3 and 17 May share one.
    return GetAndPrune(player.Seasons, date.FirstOfMonth().DateText(), 6);
}

} // namespace Korvane::Sandbox
