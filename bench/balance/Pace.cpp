#include "bench/balance/Pace.h"
#include <fmt/format.h>

namespace Korvane::Sandbox {

static std::string Summarize(std::vector<int> values) {
    if (values.empty()) return "never";
    std::ranges::sort(values);
    if (values.front() == values.back()) return std::to_string(values.front());
    return fmt::format("{} to {}, mostly {}", values.front(), values.back(), values[values.size() / 2]);
}

void PrintPace(const GameData& data, const std::vector<FreePlayer::Campaign>& campaigns) {
    for (const auto& island : data.Islands.GetAll()) {
        std::vector<int> days;
        for (const auto& campaign : campaigns)
            for (const auto& attempt : campaign.attempts)
                if (attempt.dungeonId == island->MapNodeIds.back() && attempt.wonOnDay)
                    days.push_back(attempt.wonOnDay);
        if (!days.empty()) fmt::print("{:28} won on day {}\n", island->Name, Summarize(days));
    }
    std::vector<int> first, victories, levels;
    for (const auto& campaign : campaigns) first.push_back(campaign.days.front().victories);
    for (const auto& campaign : campaigns) // without the first day, and the last one, which ends with the campaign
        for (std::size_t day = 1; day + 1 < campaign.days.size(); ++day) {
            victories.push_back(campaign.days[day].victories);
            levels.push_back(campaign.days[day].levels);
        }
    fmt::print("victories on the first day   {}\nvictories on a day           {}\nnew levels on a day          {}\n",
               Summarize(first), Summarize(victories), Summarize(levels));
}

// ---- a month ------------------------------------------------------------------------------------------------------

Habits GetHabits(const std::string& kind) {
    static const std::map<std::string, Habits> kinds{{"once", {}},
                                                     {"thrice", {.visitsADay = 3}},
                                                     {"offer", {.offers = Habits::Offers::First}},
                                                     {"offers", {.offers = Habits::Offers::All}},
                                                     {"events", {.playsOnlyEvents = true}}};
    if (const auto found = kinds.find(kind); found != kinds.end()) return found->second;
    throw ArgumentException("There is no player \"" + kind + "\".");
}

static void PrintDays(const std::string& event, const std::vector<int>& days, std::size_t players) {
    fmt::print("{:28} {}{}", event, days.empty() ? "" : "on day ", Summarize(days));
    if (!days.empty() && days.size() < players) fmt::print(", and never for {} of {}", players - days.size(), players);
    fmt::print("\n");
}

static void PrintHeroes(const GameData& data, const std::vector<FreePlayer::Campaign>& campaigns) {
    std::map<std::string, std::vector<int>> days;
    for (const auto& character : data.Characters.GetAll())
        if (character->HeroAttributes) days[character->Name] = {};
    std::vector<int> eleven, twelve;
    for (const auto& campaign : campaigns) {
        std::vector<int> all;
        for (const auto& [name, day] : campaign.heroDays) days[name].push_back(day), all.push_back(day);
        std::ranges::sort(all);
        if (all.size() >= 11) eleven.push_back(all[10]);
        if (all.size() >= 12) twelve.push_back(all[11]);
    }
    for (const auto& [name, met] : days) PrintDays(name, met, campaigns.size());
    PrintDays("eleven heroes", eleven, campaigns.size());
    PrintDays("all twelve heroes", twelve, campaigns.size());
}

static void PrintLastWeek(const std::vector<FreePlayer::Campaign>& campaigns) {
    std::vector<int> counts;
    std::map<std::string, FreePlayer::Battles> all;
    for (const auto& campaign : campaigns) {
        std::set<std::string> places;
        for (const auto& day : campaign.days | std::views::reverse | std::views::take(7))
            for (const auto& [id, battles] : day.places) {
                places.insert(id);
                all[id].won += battles.won, all[id].lost += battles.lost;
            }
        counts.push_back(int(places.size()));
    }
    fmt::print("places in the last week      {}; victories and defeats of a player in them:\n", Summarize(counts));
    const auto players = double(campaigns.size());
    for (const auto& [id, battles] : all)
        fmt::print("    {:12}{:6.1f}{:6.1f}\n", id, battles.won / players, battles.lost / players);
}

static void PrintUnused(const GameData& data, const std::vector<FreePlayer::Campaign>& campaigns) {
    std::map<std::string, std::int64_t> unused; // yarn of all colours, tokens of all heroes
    for (const auto& campaign : campaigns)
        for (const auto& [id, amount] : campaign.unused) {
            const auto& name = data.Resources.Get(id)->Name;
            unused[name.substr(name.rfind(' ') + 1)] += amount;
        }
    fmt::print("unused at the end           ");
    for (const auto& [name, amount] : unused) fmt::print(" {} {},", amount / std::int64_t(campaigns.size()), name);
    fmt::print("\n");
}

void PrintMonth(const GameData& data, const Habits& habits, int players, int firstSeed, int days) {
    std::vector<FreePlayer::Campaign> campaigns;
    for (int i = 0; i < players; ++i) {
        FreePlayer player(data, firstSeed + i, habits);
        if (!habits.playsOnlyEvents) player.Play(days);
        campaigns.push_back(player.PlayOn(days));
    }
    PrintPace(data, campaigns);
    PrintHeroes(data, campaigns);
    std::vector<int> full;
    for (const auto& campaign : campaigns)
        if (campaign.passFullOnDay) full.push_back(campaign.passFullOnDay);
    PrintDays("the month's pass is full", full, campaigns.size());
    PrintLastWeek(campaigns);
    PrintUnused(data, campaigns);
}

// ---- who only goes on ---------------------------------------------------------------------------------------------

void PrintRush(const GameData& data, int players, int firstSeed, int maxDays) {
    using enum Habits::Offers;
    static const std::pair<const char*, Habits> visitors[] = {
        {"once a day", {.onlyGoesOn = true}},
        {"and with all offers", {.offers = All, .onlyGoesOn = true}},
        {"three times a day", {.visitsADay = 3, .onlyGoesOn = true}},
    };
    fmt::print("the last boss falls to who only goes on and tries again\n");
    for (const auto& [name, habits] : visitors) {
        std::vector<int> days, defeats;
        for (int i = 0; i < players; ++i) {
            const auto campaign = FreePlayer(data, firstSeed + i, habits).Play(maxDays);
            if (const int day = campaign.attempts.back().wonOnDay) days.push_back(day);
            int lost = 0;
            for (const auto& day : campaign.days)
                for (const auto& [id, battles] : day.places) lost += battles.lost;
            defeats.push_back(lost);
        }
        PrintDays(name, days, std::size_t(players));
        fmt::print("{:28} {}\n", "    defeats until then", Summarize(defeats));
    }
}

} // namespace Korvane::Sandbox
