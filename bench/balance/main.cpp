// How far a player comes who pays nothing, and the odds of its own team in each dungeon:
//     balance [PLAYERS [FIRST_SEED]]
// The first DAYS of a player who comes `once` or `thrice` a day, takes the first `offer` of Breakfast for Sunbeads on
// each day or all `offers`, or plays only `events`:
//     balance month [KIND [PLAYERS [FIRST_SEED [DAYS]]]]
// The day on which the last boss falls to who only goes on and tries again:
//     balance rush [PLAYERS [FIRST_SEED]]
// What each hero, and its skill as a leader, is worth to a team at equal levels:
//     balance heroes [BATTLES [FIRST_SEED]]
// With whom each hero does better than the two apart would:
//     balance partners [ROUNDS [FIRST_SEED]]
// The best teams of four at equal levels, in a late dungeon:
//     balance teams [DUNGEON [FIRST_SEED]]
// How often a hand holds no attack, and how often each card is played:
//     balance hands [BATTLES [FIRST_SEED]]
// The odds of raised teams in the events, by the level of their heroes:
//     balance events [FIRST_SEED]
// How often an Ultimate that was saved for the last wave is all that it takes, in each place:
//     balance finale [PLAYERS [FIRST_SEED]]
// The longest battle of all teams of four with any card, in each place of the later islands:
//     balance longest [FIRST_SEED]
// The environment variable DATA names another folder of game data.
#include "bench/balance/FreePlayer.h"
#include "bench/balance/Hands.h"
#include "bench/balance/HeroWorth.h"
#include "bench/balance/Pace.h"
#include "sandbox/rules/player/Heroes.h"
#include <fmt/format.h>
#include <ranges>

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
    for (std::size_t i = 0; i < campaigns.front().attempts.size(); ++i) {
        const auto& dungeonId = campaigns.front().attempts[i].dungeonId;
        const auto odds = GetOdds(data, GetTeams(campaigns, i), dungeonId, Play::Saving, firstSeed, BattlesForOdds);
        fmt::print("{:12}{:5.0f}{:12.0f}{:13.0f}\n", dungeonId, odds.won, odds.swept, odds.unanswered);
    }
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

} // namespace Korvane::Sandbox

int main(int count, char** arguments) {
    using namespace Korvane::Sandbox;
    const auto* folder = std::getenv("DATA");
    const auto data = LoadGameData(folder ? folder : "sandbox/data");
    const auto number = [&](int at, int otherwise) {
        const int value = count > at ? std::atoi(arguments[at]) : otherwise;
        if (value < 1) throw Common::ArgumentException(std::string(arguments[at]) + " is no number above 0.");
        return value;
    };
    if (count > 1 && arguments[1] == std::string("month")) {
        const auto habits = GetHabits(count > 2 ? arguments[2] : "once");
        PrintMonth(*data, habits, number(3, 10), number(4, 1), number(5, MaxDays));
        return 0;
    }
    if (count > 1 && arguments[1] == std::string("rush")) {
        PrintRush(*data, number(2, 5), number(3, 1), MaxDays);
        return 0;
    }
    if (count > 1 && arguments[1] == std::string("heroes")) {
        PrintHeroes(*data, number(3, 1), number(2, 6000));
        return 0;
    }
    if (count > 1 && arguments[1] == std::string("partners")) {
        PrintPartners(*data, number(3, 1), number(2, 10));
        return 0;
    }
    if (count > 1 && arguments[1] == std::string("teams")) {
        PrintBestTeams(*data, count > 2 ? arguments[2] : "pillow_08", number(3, 1));
        return 0;
    }
    if (count > 1 && arguments[1] == std::string("hands")) {
        PrintHands(*data, number(3, 1), number(2, 200));
        return 0;
    }
    if (count > 1 && arguments[1] == std::string("events")) {
        PrintEvents(*data, number(2, 1));
        return 0;
    }
    if (count > 1 && arguments[1] == std::string("longest")) {
        PrintLongestBattle(*data, number(2, 1));
        return 0;
    }
    if (count > 1 && arguments[1] == std::string("finale")) {
        const int firstSeed = number(3, 1);
        PrintFinales(*data, PlayCampaigns(*data, number(2, 10), firstSeed), firstSeed);
        return 0;
    }
    const int firstSeed = number(2, 1);
    const auto campaigns = PlayCampaigns(*data, number(1, 10), firstSeed);
    PrintPace(*data, campaigns);
    PrintOdds(*data, campaigns, firstSeed);
    PrintLongestBattle(*data, firstSeed);
}
