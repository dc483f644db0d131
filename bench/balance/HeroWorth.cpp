#include "bench/balance/HeroWorth.h"
#include "sandbox/NewPlayer.h"
#include "sandbox/Player.h"
#include <atomic>
#include <random>

namespace Korvane::Sandbox {

static constexpr const char* Dungeons[] = {"harbour_08", "harbour_11", "toast_05",  "toast_08",
                                           "toast_11",   "pillow_05",  "pillow_08", "pillow_11"};
static constexpr int HeroStars = 2;

Heroes GetAllHeroes(const GameData& data, int level, int stars) {
    NewPlayer player;
    for (const auto& character : data.Characters.GetAll())
        if (character->HeroAttributes) player.Owns(character->AssetId, {.level = level, .stars = stars});
    Heroes heroes;
    for (const auto& hero : player.Create(data, 1).Combatants)
        heroes.push_back(std::make_shared<PlayerCombatant>(hero));
    return heroes;
}

namespace {
struct Tally {
    std::atomic<int> battles = 0, won = 0;
    void Add(bool isWon) { ++battles, won += isWon; }
    double Percent() const { return 100.0 * won / std::max(1, +battles); }
};
struct Tallies {
    explicit Tallies(std::size_t heroes)
        : members(heroes), leaders(heroes), withoutSkill(heroes), pairs(heroes * heroes) {}
    Tally all;
    std::vector<Tally> members, leaders, withoutSkill;
    std::vector<Tally> pairs; // a row for each hero
};
} // namespace

static void FightWithRandomTeams(const GameData& data, const Heroes& heroes, const std::string& dungeonId,
                                 int firstSeed, int battles, Tallies& tallies) {
    ForEachSeed(firstSeed, battles, [&](int seed) {
        std::vector<std::size_t> places(heroes.size());
        for (std::size_t i = 0; i < places.size(); ++i) places[i] = i;
        std::ranges::shuffle(places, std::mt19937(unsigned(seed)));
        places.resize(4);
        Heroes team;
        for (const auto place : places) team.push_back(heroes[place]);
        const bool isWon = Fight(data, team, dungeonId, seed, Play::Sensible).isWon;
        tallies.all.Add(isWon);
        tallies.leaders[places.front()].Add(isWon);
        tallies.withoutSkill[places.front()].Add(Fight(data, team, dungeonId, seed, Play::Sensible, false).isWon);
        for (const auto place : places) {
            tallies.members[place].Add(isWon);
            for (const auto other : places) tallies.pairs[place * heroes.size() + other].Add(isWon);
        }
    });
}

static Heroes GetHeroesWithEvenOdds(const GameData& data, const std::string& dungeonId, int firstSeed) {
    for (int level = 1;; ++level) {
        const auto heroes = GetAllHeroes(data, level, HeroStars);
        Tallies tallies(heroes.size());
        FightWithRandomTeams(data, heroes, dungeonId, firstSeed, 200, tallies);
        if (tallies.all.Percent() > 45) return heroes;
    }
}

std::vector<HeroWorth> GetHeroWorths(const GameData& data, int firstSeed, int battles) {
    const auto heroes = GetAllHeroes(data, 1, HeroStars);
    Tallies tallies(heroes.size());
    for (const auto* dungeonId : Dungeons)
        FightWithRandomTeams(data, GetHeroesWithEvenOdds(data, dungeonId, firstSeed), dungeonId, firstSeed,
                             battles / int(std::size(Dungeons)), tallies);
    const auto inTeam = [&](std::size_t i) { return tallies.members[i].Percent() - tallies.all.Percent(); };
    std::vector<HeroWorth> worths;
    for (const auto& hero : heroes) worths.push_back({data.Characters.Get(hero->CharacterId)->AssetId});
    for (std::size_t i = 0; i < heroes.size(); ++i) {
        auto& [name, worth, leadersSkill, partners] = worths[i];
        worth = inTeam(i);
        leadersSkill = tallies.leaders[i].Percent() - tallies.withoutSkill[i].Percent();
        for (std::size_t other = 0; other < heroes.size(); ++other)
            if (other != i)
                partners.emplace_back(worths[other].name, tallies.pairs[i * heroes.size() + other].Percent() -
                                                              tallies.all.Percent() - inTeam(i) - inTeam(other));
        std::ranges::sort(partners, std::greater(), [](const auto& partner) { return partner.second; });
    }
    return worths;
}

} // namespace Korvane::Sandbox
