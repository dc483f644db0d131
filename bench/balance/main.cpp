#include "bench/balance/FreePlayer.h"
#include "bench/balance/Hands.h"
#include "bench/balance/HeroWorth.h"
#include "bench/balance/Pace.h"
#include "sandbox/rules/Find.h"
#include "sandbox/rules/player/Heroes.h"
#include <cstdio>
#include <fmt/format.h>
#include <ranges>

static const char* usage = R"(balance [PLAYERS [FIRST_SEED]]
    how far a player comes who pays nothing, and the odds of its own team in each dungeon
balance month [KIND [PLAYERS [FIRST_SEED [DAYS]]]]
    the first DAYS of a player who comes `once` or `thrice` a day, takes the first `offer` of Breakfast for Sunbeads on
    each day or all `offers`, or plays only `events`
balance rush [PLAYERS [FIRST_SEED]]
    the day on which the last boss falls to who only goes on and tries again
balance heroes [BATTLES [FIRST_SEED]]
    what each hero, and its skill as a leader, is worth to a team at equal levels
balance partners [ROUNDS [FIRST_SEED]]
    with whom each hero does better than the two apart would
balance teams [DUNGEON [FIRST_SEED]]
    the best teams of four at equal levels, in a late dungeon
balance hands [BATTLES [FIRST_SEED]]
    how often a hand holds no attack, and how often each card is played
balance events [FIRST_SEED]
    the odds of raised teams in the events, by the level of their heroes
balance finale [PLAYERS [FIRST_SEED]]
    how often an Ultimate that was saved for the last wave is all that it takes, in each place
balance longest [FIRST_SEED]
    the longest battle of all teams of four with any card, in each place of the later islands
The environment variable DATA names another folder of game data.
)";

namespace Korvane::Sandbox {

static constexpr int BattlesForOdds = 300, MaxDays = 30;

static std::vector<FreePlayer::Campaign> PlayCampaigns(const GameData& data, int players, int firstSeed) {
    std::vector<FreePlayer::Campaign> campaigns;
    for (int i = 0; i < players; ++i) campaigns.push_back(FreePlayer(data, firstSeed + i).Play(MaxDays));
    return campaigns;
}

/// The teams with which the players first came to their n-th dungeon.
static std::vector<Heroes> GetTeams(const std::vector<FreePlayer::Campaign>& campaigns, std::size_t n) {
    std::vector<Heroes> teams;
    for (const auto& campaign : campaigns)
        if (n < campaign.attempts.size()) teams.push_back(campaign.attempts[n].team);
    return teams;
}

static void PrintFinales(const GameData& data, const std::vector<FreePlayer::Campaign>& campaigns, int firstSeed) {
    fmt::print(
        "sensible play that saves an Ultimate for the last wave: its victories in %; and in how many % of these\n"
        "one Ultimate took 80 % of that wave's health, and its enemies never acted\n"
        "{:12}{:>5}{:>12}{:>13}\n",
        "dungeon", "won", "80 % taken", "never acted");
    const auto print = [&](const std::string& dungeonId, const std::vector<Heroes>& teams) {
        const auto odds = GetOdds(data, teams, dungeonId, Play::Saving, firstSeed, BattlesForOdds);
        fmt::print("{:12}{:5.0f}{:12.0f}{:13.0f}\n", dungeonId, odds.won, odds.swept, odds.unanswered);
    };
    const auto& attempts = campaigns.front().attempts;
    for (std::size_t i = 0; i < attempts.size(); ++i) print(attempts[i].dungeonId, GetTeams(campaigns, i));

    // The first places of the events are met on the first evening, about when the island is half won.
    static constexpr std::size_t eventTeams = 8;
    for (const auto& island : data.Islands.GetAll())
        if (island->Type == IslandType::Event)
            for (const auto& dungeonId : island->MapNodeIds | std::views::take(3))
                print(dungeonId, GetTeams(campaigns, eventTeams));
}

static void PrintOdds(const GameData& data, const std::vector<FreePlayer::Campaign>& campaigns, int firstSeed) {
    fmt::print("\nvictories in %, at the first attempt with the player's own team; and the greatest part of a hero's\n"
               "health, in %, that one round takes in an average battle of sensible play; and in how many % of these a "
               "hero falls below\n"
               "half its health\n"
               "{:12}{:>5}{:>7}{:>10}{:>11}{:>10}{:>6}{:>6}  one of the teams, with levels\n",
               "dungeon", "day", "level", "any card", "automatic", "sensible", "loss", "half");
    for (std::size_t i = 0; i < campaigns.front().attempts.size(); ++i) {
        const auto& example = campaigns.front().attempts[i];
        const auto teams = GetTeams(campaigns, i);
        double day = 0, level = 0;
        for (const auto& campaign : campaigns) {
            if (i >= campaign.attempts.size()) continue;
            day += campaign.attempts[i].day;
            level += campaign.attempts[i].level;
        }
        std::array<Odds, 3> odds;
        for (const auto play : {Play::AnyCard, Play::Automatic, Play::Sensible})
            odds[std::size_t(play)] = GetOdds(data, teams, example.dungeonId, play, firstSeed, BattlesForOdds);
        const auto count = double(teams.size());
        std::string team;
        for (const auto& hero : example.team)
            team += fmt::format("  {} {}", data.Characters.Get(hero->CharacterId)->AssetId, hero->Level);
        fmt::print("{:12}{:5.1f}{:7.1f}{:10.0f}{:11.0f}{:10.0f}{:6.0f}{:6.0f}{}\n", example.dungeonId, day / count,
                   level / count, odds[0].won, odds[1].won, odds[2].won, odds[2].greatestLoss, odds[2].closeCalls,
                   team);
    }
}

static void PrintHeroes(const GameData& data, int firstSeed, int battles) {
    fmt::print("points of the victories of random teams: with the hero in them, above the average;\n"
               "what its skill adds where it leads; and in how many of the places it is among the better half\n"
               "{:10}{:>8}{:>16}{:>8}\n",
               "hero", "in team", "leader's skill", "places");
    for (const auto& [name, inTeam, leadersSkill, goodPlaces] : GetHeroWorths(data, firstSeed, battles))
        fmt::print("{:10}{:+8.1f}{:+16.1f}{:8}\n", name, inTeam, leadersSkill, goodPlaces);
}

static void PrintPartners(const GameData& data, int firstSeed, int rounds) {
    fmt::print("how many points more a hero adds to a team that has the partner, and their standard error\n");
    for (const auto& [name, partners] : GetPartners(data, firstSeed, rounds)) {
        fmt::print("{:10}", name);
        for (const auto& partner : partners)
            fmt::print("  {} {:+.1f} ({:.1f})", partner.name, partner.together, partner.error);
        fmt::print("\n");
    }
}

static std::string GetNames(const GameData& data, const Heroes& heroes) {
    std::string names;
    for (const auto& hero : heroes) names += " " + data.Characters.Get(hero->CharacterId)->AssetId;
    return names;
}

static void PrintBestTeams(const GameData& data, const std::string& dungeonId, int firstSeed) {
    const auto best = GetBestTeams(data, dungeonId, firstSeed);
    fmt::print("the best teams in {}, with their victories in %; an average one wins {:.0f}\n", dungeonId,
               best.average);
    for (const auto& [heroes, won] : best.teams) fmt::print("{:5.0f} {}\n", won, GetNames(data, heroes));
}

static void PrintLongestBattle(const GameData& data, int firstSeed) {
    const auto [dungeonId, team, actions] = GetLongestBattle(data, firstSeed);
    fmt::print("the longest battle of all teams, with any card: {} actions in {},{}\n", actions, dungeonId,
               GetNames(data, team));
}

static void PrintHands(const GameData& data, int firstSeed, int battles) {
    const auto print = [&](const HandChoice& choice) {
        fmt::print("{:5.2f} % of {:6} hands  {}\n", choice.Percent(), choice.hands, GetNames(data, choice.team));
    };
    const auto heroes = GetAllHeroes(data, 1, 1);
    fmt::print("hands without an attack\n");
    for (const auto* dungeonId : {"meadow_01", "meadow_05"})
        print(GetHandStatistics(data, {{heroes.begin(), heroes.begin() + 3}}, dungeonId, firstSeed, battles)
                  .teams.front());

    const auto [teams, cards] = GetHandStatistics(data, GetAllTeams(GetAllHeroes(data, 12, 2)), "toast_05", firstSeed,
                                                  std::max(1, battles / 20));
    HandChoice all;
    for (const auto& team : teams) all.hands += team.hands, all.withoutAttack += team.withoutAttack;
    fmt::print("{:5.2f} % of {:6} hands  of all teams of four. Those that looked worst, measured again:\n",
               all.Percent(), all.hands);
    std::vector<Heroes> worst;
    for (const auto& choice : teams | std::views::take(5)) worst.push_back(choice.team);
    std::ranges::for_each(GetHandStatistics(data, worst, "toast_05", firstSeed + battles, battles).teams, print);

    fmt::print("\nhow often a card is played in a turn that holds it, in %\n");
    for (const auto& card : cards) fmt::print("{:5.0f}  {}\n", card.Percent(), card.name);
}

static Heroes GetRaisedTeam(const GameData& data, const Dungeon& dungeon, int level) {
    auto team = GetAllHeroes(data, level, 1 + level / 10);
    std::size_t size = TeamSize;
    if (dungeon.EntryRequirementsIds) {
        std::erase_if(team, [&](const auto& hero) { return !MayEnter(data, dungeon, *hero); });
        size = 2; // few players have more that fit
    }
    team.resize(std::min(team.size(), size));
    return team;
}

static void PrintEvents(const GameData& data, int firstSeed) {
    static constexpr int levels[] = {1, 5, 10, 15, 20, 25, 30};
    fmt::print("victories in % of sensible play, by the level of the heroes\n{:12}", "dungeon");
    for (const int level : levels) fmt::print("{:5}", level);
    for (const auto& island : data.Islands.GetAll())
        for (const auto& dungeonId : island->MapNodeIds) {
            if (island->Type != IslandType::Event) continue;
            fmt::print("\n{:12}", dungeonId);
            for (const int level : levels) {
                const auto team = GetRaisedTeam(data, *data.Dungeons.Get(dungeonId), level);
                fmt::print("{:5.0f}", GetOdds(data, {team}, dungeonId, Play::Sensible, firstSeed, BattlesForOdds).won);
            }
        }
    fmt::print("\n");
}

static void Run(const std::vector<std::string>& arguments) {
    const auto* folder = std::getenv("DATA");
    const auto data = LoadGameData(folder ? folder : "sandbox/data");
    const auto text = [&](std::size_t at, const char* otherwise) {
        return arguments.size() > at ? arguments[at] : otherwise;
    };
    const auto number = [&](std::size_t at, int otherwise) {
        const int value = arguments.size() > at ? std::atoi(arguments[at].c_str()) : otherwise;
        if (value < 1) throw ArgumentException("\"" + arguments[at] + "\" is no number above 0.");
        return value;
    };
    const auto kind = text(0, "");
    if (kind == "month")
        return PrintMonth(*data, GetHabits(text(1, "once")), number(2, 10), number(3, 1), number(4, MaxDays));
    if (kind == "rush") return PrintRush(*data, number(1, 5), number(2, 1), MaxDays);
    if (kind == "heroes") return PrintHeroes(*data, number(2, 1), number(1, 6000));
    if (kind == "partners") return PrintPartners(*data, number(2, 1), number(1, 10));
    if (kind == "teams")
        return PrintBestTeams(*data, Find(data->Dungeons, text(1, "pillow_08"), "Dungeon")->Id, number(2, 1));
    if (kind == "hands") return PrintHands(*data, number(2, 1), number(1, 200));
    if (kind == "events") return PrintEvents(*data, number(1, 1));
    if (kind == "finale") return PrintFinales(*data, PlayCampaigns(*data, number(1, 10), number(2, 1)), number(2, 1));
    if (kind == "longest") return PrintLongestBattle(*data, number(1, 1));
    const int firstSeed = number(1, 1);
    const auto campaigns = PlayCampaigns(*data, number(0, 10), firstSeed);
    PrintPace(*data, campaigns);
    PrintOdds(*data, campaigns, firstSeed);
    PrintLongestBattle(*data, firstSeed);
}

} // namespace Korvane::Sandbox

int main(int count, char** values) {
    const std::vector<std::string> arguments(values + 1, values + count);
    if (arguments == std::vector<std::string>{"--help"}) return std::fputs(usage, stdout), 0;
    try {
        Korvane::Sandbox::Run(arguments);
    } catch (const std::exception& failure) {
        std::fprintf(stderr, "%s\n`balance --help` lists the arguments.\n", failure.what());
        return 1;
    }
}
