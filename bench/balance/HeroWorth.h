#pragma once
#include "tests/strategy/Battle.h"

namespace Korvane::Sandbox {

/// In points of the victories of random teams.
struct HeroWorth {
    std::string name;
    double inTeam = 0, leadersSkill = 0;
    int goodPlaces = 0; // where the hero is among the better half of all
};

struct Partner {
    std::string name;
    /// How many points more a hero adds to a team that has this partner, and the standard error of that.
    double together = 0, error = 0;
};
struct HeroPartners {
    std::string name;
    std::vector<Partner> partners; // all others, the best first
};

struct TeamWorth {
    Heroes heroes;
    double won = 0; // in percent
};
struct BestTeams {
    std::vector<TeamWorth> teams; // the first one first
    double average = 0;           // what an average team wins, in percent
};
/// The best teams of four at equal levels. The levels are those that win about half of the battles.
BestTeams GetBestTeams(const GameData& data, const std::string& dungeonId, int firstSeed);

/// Plays that many battles at equal levels, over several dungeons. The levels are those that win about half of them.
std::vector<HeroWorth> GetHeroWorths(const GameData& data, int firstSeed, int battles);

/// In each round every team of four fights once in several dungeons, at equal levels.
std::vector<HeroPartners> GetPartners(const GameData& data, int firstSeed, int rounds);

} // namespace Korvane::Sandbox
