#include "sandbox/rules/Days.h"

namespace Korvane::Sandbox {

DateTime GetToday(const Player& player) { return GetLocalTime(player.Profile).Date(); }

template <class Counters> static Counters Get(const OrderedMap<std::string, Counters>& all, DateTime date) {
    const auto* known = all.Get(date.DateText());
    return known ? *known : Counters();
}

/// Dates in their text form sort like the calendar.
template <class Counters>
static Counters& Change(OrderedMap<std::string, Counters>& all, DateTime date, DateTime oldest) {
    while (!all.empty() && all.begin()->first < oldest.DateText()) all.erase(std::string(all.begin()->first));
    return all[date.DateText()];
}

DayCounters GetDay(const Player& player, DateTime date) { return Get(player.Days, date); }
DayCounters& ChangeDay(Player& player, DateTime date) {
    // The day in UTC and that of the player can lie a day apart.
    return Change(player.Days, date, date - std::chrono::days(2));
}

SeasonCounters GetSeason(const Player& player, DateTime date) { return Get(player.Seasons, date.FirstOfMonth()); }
SeasonCounters& ChangeSeason(Player& player, DateTime date) {
    return Change(player.Seasons, date.FirstOfMonth(), date.FirstOfMonth().AddMonths(-1));
}

} // namespace Korvane::Sandbox
