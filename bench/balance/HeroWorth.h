#pragma once
#include "bench/balance/Battle.h"

namespace Korvane::Sandbox {

Heroes GetAllHeroes(const GameData& data, int level, int stars);
/// Each team of four that the heroes can form.
std::vector<Heroes> GetAllTeams(const Heroes& heroes);

/// In points of the victories of random teams.
struct HeroWorth {
    std::string name;
    double inTeam = 0, leadersSkill = 0;
    /// The others, the best partner first, with what the two add together beyond their own worths.
    std::vector<std::pair<std::string, double>> partners;
};

struct TeamWorth {
    Heroes heroes;
    double won = 0; // in percent
};
/// The best teams of four at equal levels, the first one first. The levels are those that win about half of the
/// battles.
std::vector<TeamWorth> GetBestTeams(const GameData& data, const std::string& dungeonId, int firstSeed);

/// Plays that many battles at equal levels, over several dungeons. The levels are those that win about half of them.
std::vector<HeroWorth> GetHeroWorths(const GameData& data, int firstSeed, int battles);

} // namespace Korvane::Sandbox
