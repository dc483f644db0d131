#include "bench/balance/HeroWorth.h"
#include "sandbox/Player.h"
#include "sandbox/rules/player/Heroes.h"
#include <atomic>
#include <random>

namespace Korvane::Sandbox {

static constexpr const char* Dungeons[] = {"harbour_08", "harbour_11", "toast_05",  "toast_08",
                                           "toast_11",   "pillow_05",  "pillow_08", "pillow_11"};
static constexpr int HeroStars = 2;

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

static Heroes GetHeroesWithEvenOdds(const GameData& data, const std::string& dungeonId, int firstSeed) {
    for (int level = 1;; ++level) {
        const auto heroes = GetAllHeroes(data, level, HeroStars);
        std::vector<Heroes> teams;
        for (int i = 0; i < 60; ++i) teams.push_back(GetTeam(heroes, ChooseRandomTeam(heroes, firstSeed + i)));
        if (GetOdds(data, teams, dungeonId, Play::Sensible, firstSeed, int(teams.size())).won > 45) return heroes;
    }
}

std::vector<TeamWorth> GetBestTeams(const GameData& data, const std::string& dungeonId, int firstSeed) {
    std::vector<TeamWorth> teams;
    for (auto& team : GetAllTeams(GetHeroesWithEvenOdds(data, dungeonId, firstSeed)))
        teams.push_back({std::move(team)});

    // The fewer are left, the more exactly they are measured.
    for (const auto& [battles, left] : {std::pair(16, 60), std::pair(64, 16), std::pair(1000, 16)}) {
        for (auto& team : teams)
            team.won = GetOdds(data, {team.heroes}, dungeonId, Play::Sensible, firstSeed += battles, battles).won;
        std::ranges::stable_sort(teams, std::greater(), &TeamWorth::won);
        teams.resize(std::size_t(left));
    }
    return teams;
}

std::vector<HeroWorth> GetHeroWorths(const GameData& data, int firstSeed, int battles) {
    const auto heroes = GetAllHeroes(data, 1, HeroStars);
    Tallies tallies(heroes.size());
    for (const auto* dungeonId : Dungeons)
        FightWithRandomTeams(data, GetHeroesWithEvenOdds(data, dungeonId, firstSeed), dungeonId, firstSeed,
                             battles / int(std::size(Dungeons)), tallies);
    std::vector<HeroWorth> worths;
    for (std::size_t i = 0; i < heroes.size(); ++i)
        worths.push_back({data.Characters.Get(heroes[i]->CharacterId)->AssetId,
                          tallies.members[i].Percent() - tallies.all.Percent(),
                          tallies.leaders[i].Percent() - tallies.withoutSkill[i].Percent()});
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
    for (const auto& hero : GetAllHeroes(data, 1, HeroStars))
        all.push_back({data.Characters.Get(hero->CharacterId)->AssetId});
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
