#include "bench/balance/HeroWorth.h"
#include "sandbox/Player.h"
#include "sandbox/rules/player/Heroes.h"
#include <atomic>
#include <random>

namespace Korvane::Sandbox {

static constexpr const char* Dungeons[] = {"meadow_10", "harbour_08", "harbour_11", "toast_05", "toast_08",
                                           "toast_11",  "pillow_05",  "pillow_08",  "pillow_11"};

namespace {
struct Tally {
    std::atomic<int> battles = 0, won = 0;
    void Add(bool isWon) { ++battles, won += isWon; }
    double Percent() const { return 100.0 * won / std::max(1, +battles); }
};
struct Tallies {
    explicit Tallies(std::size_t heroes) : members(heroes), leaders(heroes), withoutSkill(heroes) {}
    Tally all;
    std::vector<Tally> members, leaders, withoutSkill;
};
} // namespace

static std::vector<std::size_t> ChooseRandomTeam(const Heroes& heroes, int seed) {
    std::vector<std::size_t> places(heroes.size());
    for (std::size_t i = 0; i < places.size(); ++i) places[i] = i;
    std::ranges::shuffle(places, std::mt19937(unsigned(seed)));
    places.resize(TeamSize);
    return places;
}

static Heroes GetTeam(const Heroes& heroes, const std::vector<std::size_t>& places) {
    Heroes team;
    for (const auto place : places) team.push_back(heroes[place]);
    return team;
}

static void FightWithRandomTeams(const GameData& data, const Heroes& heroes, const std::string& dungeonId,
                                 int firstSeed, int battles, Tallies& tallies) {
    ForEachSeed(firstSeed, battles, [&](int seed) {
        const auto places = ChooseRandomTeam(heroes, seed);
        const auto team = GetTeam(heroes, places);
        const bool isWon = Fight(data, team, dungeonId, seed, Play::Sensible).isWon;
        tallies.all.Add(isWon);
        tallies.leaders[places.front()].Add(isWon);
        tallies.withoutSkill[places.front()].Add(Fight(data, team, dungeonId, seed, Play::Sensible, false).isWon);
        for (const auto place : places) tallies.members[place].Add(isWon);
    });
}

/// All heroes, at the level and stars with which random teams win the nearest to half of their battles.
static Heroes GetHeroesWithEvenOdds(const GameData& data, const std::string& dungeonId, int firstSeed) {
    const auto getOdds = [&](const Heroes& heroes, int battles) {
        std::vector<Heroes> teams;
        for (int i = 0; i < battles; ++i) teams.push_back(GetTeam(heroes, ChooseRandomTeam(heroes, firstSeed + i)));
        return GetOdds(data, teams, dungeonId, Play::Sensible, firstSeed, battles).won;
    };
    int level = 1;
    for (int above = 40; level < above;) {
        const int middle = (level + above) / 2;
        if (getOdds(GetAllHeroes(data, middle, 2), 60) < 50)
            level = middle + 1;
        else
            above = middle;
    }
    Heroes best;
    double leastError = 100;
    for (const auto& [by, stars] : {std::pair(0, 2), std::pair(0, 1), std::pair(-1, 3)}) {
        auto heroes = GetAllHeroes(data, std::max(1, level + by), stars);
        const double error = std::abs(getOdds(heroes, 120) - 50);
        if (error < leastError) best = std::move(heroes), leastError = error;
    }
    return best;
}

BestTeams GetBestTeams(const GameData& data, const std::string& dungeonId, int firstSeed) {
    BestTeams best;
    auto& teams = best.teams;
    for (auto& team : GetAllTeams(GetHeroesWithEvenOdds(data, dungeonId, firstSeed)))
        teams.push_back({std::move(team)});

    // The fewer are left, the more exactly they are measured.
    for (const auto& [battles, left] : {std::pair(16, 60), std::pair(64, 16), std::pair(1000, 16)}) {
        for (auto& team : teams)
            team.won = GetOdds(data, {team.heroes}, dungeonId, Play::Sensible, firstSeed += battles, battles).won;
        if (best.average == 0)
            for (const auto& team : teams) best.average += team.won / double(teams.size());
        std::ranges::stable_sort(teams, std::greater(), &TeamWorth::won);
        teams.resize(std::size_t(left));
    }
    return best;
}

std::vector<HeroWorth> GetHeroWorths(const GameData& data, int firstSeed, int battles) {
    std::vector<HeroWorth> worths;
    for (const auto& hero : GetAllHeroes(data, 1, 1))
        worths.push_back({data.Characters.Get(hero->CharacterId)->AssetId});
    for (const auto* dungeonId : Dungeons) {
        Tallies tallies(worths.size());
        FightWithRandomTeams(data, GetHeroesWithEvenOdds(data, dungeonId, firstSeed), dungeonId, firstSeed,
                             battles / int(std::size(Dungeons)), tallies);
        for (std::size_t i = 0; i < worths.size(); ++i) {
            const auto won = tallies.members[i].Percent();
            const auto better =
                std::ranges::count_if(tallies.members, [&](auto& other) { return other.Percent() > won; });
            worths[i].goodPlaces += better < std::ssize(worths) / 2;
            worths[i].inTeam += (won - tallies.all.Percent()) / double(std::size(Dungeons));
            worths[i].leadersSkill +=
                (tallies.leaders[i].Percent() - tallies.withoutSkill[i].Percent()) / double(std::size(Dungeons));
        }
    }
    return worths;
}

namespace {
/// What each pair of heroes has won in teams with both, with one, and with none of them.
class PairTallies {
public:
    explicit PairTallies(std::size_t heroes) : _heroes(heroes), _tallies(heroes * heroes * 4) {}
    void Add(const std::vector<bool>& isIn, bool isWon) {
        for (std::size_t i = 0; i < _heroes; ++i)
            for (std::size_t j = 0; j < _heroes; ++j) Get(i, j, isIn[i], isIn[j]).Add(isWon);
    }
    /// How much more one of the two adds to a team that has the other, and the standard error of that.
    Partner Compare(std::size_t i, std::size_t j) {
        Partner partner;
        double variance = 0;
        for (const bool first : {false, true})
            for (const bool second : {false, true}) {
                const auto& tally = Get(i, j, first, second);
                const auto percent = tally.Percent();
                partner.together += first == second ? percent : -percent;
                variance += percent * (100 - percent) / std::max(1, +tally.battles);
            }
        partner.error = std::sqrt(variance);
        return partner;
    }

private:
    Tally& Get(std::size_t i, std::size_t j, bool hasFirst, bool hasSecond) {
        return _tallies[((i * _heroes + j) * 2 + hasFirst) * 2 + hasSecond];
    }
    std::size_t _heroes;
    std::vector<Tally> _tallies;
};
} // namespace

std::vector<HeroPartners> GetPartners(const GameData& data, int firstSeed, int rounds) {
    std::vector<HeroPartners> all;
    for (const auto& hero : GetAllHeroes(data, 1, 1)) all.push_back({data.Characters.Get(hero->CharacterId)->AssetId});
    PairTallies tallies(all.size());
    for (const auto* dungeonId : Dungeons) {
        const auto heroes = GetHeroesWithEvenOdds(data, dungeonId, firstSeed);
        const auto teams = GetAllTeams(heroes);
        ForEachSeed(firstSeed, rounds * int(teams.size()), [&](int seed) {
            auto team = teams[std::size_t(seed) % teams.size()];
            std::vector<bool> isIn;
            for (const auto& hero : heroes) isIn.push_back(std::ranges::count(team, hero) > 0);
            std::ranges::shuffle(team, std::mt19937(unsigned(seed))); // anybody may lead
            tallies.Add(isIn, Fight(data, team, dungeonId, seed, Play::Sensible).isWon);
        });
    }
    for (std::size_t i = 0; i < all.size(); ++i) {
        for (std::size_t j = 0; j < all.size(); ++j)
            if (i != j) (all[i].partners.emplace_back(tallies.Compare(i, j))).name = all[j].name;
        std::ranges::sort(all[i].partners, std::greater(), &Partner::together);
    }
    return all;
}

} // namespace Korvane::Sandbox
