#include "sandbox/rules/player/Counters.h"

namespace Korvane::Sandbox {

DateTime GetToday(const Player& player) { return GetLocalTime(player.Profile).Date(); }

template <class Counters> static Counters Get(const OrderedMap<std::string, Counters>& all, DateTime date) {
    const auto* known = all.Get(date.DateText());
    return known ? *known : Counters();
}

/// ISO date strings sort chronologically.
template <class Counters>
static Counters& GetMutable(OrderedMap<std::string, Counters>& all, DateTime date, DateTime oldest) {
    while (!all.empty() && all.begin()->first < oldest.DateText()) all.erase(std::string(all.begin()->first));
    return all[date.DateText()];
}

DayCounters GetDay(const Player& player, DateTime date) { return Get(player.Days, date); }
DayCounters& GetMutableDay(Player& player, DateTime date) {
    // The day in UTC and that of the player can lie a day apart.
    return GetMutable(player.Days, date, date - std::chrono::days(2));
}

SeasonCounters GetSeason(const Player& player, DateTime date) { return Get(player.Seasons, date.FirstOfMonth()); }
SeasonCounters& GetMutableSeason(Player& player, DateTime date) {
    return GetMutable(player.Seasons, date.FirstOfMonth(), date.FirstOfMonth().AddMonths(-1));
}

} // namespace Korvane::Sandbox
