#pragma once
#include "bench/balance/Battle.h"

namespace Korvane::Sandbox {

Heroes GetAllHeroes(const GameData& data, int level, int stars);

/// In points of the victories of random teams.
struct HeroWorth {
    std::string name;
    double inTeam = 0, leadersSkill = 0;
    /// The others, the best partner first, with what the two add together beyond their own worths.
    std::vector<std::pair<std::string, double>> partners;
};

/// Plays that many battles at equal levels, over several dungeons. The levels are those that win about half of them.
std::vector<HeroWorth> GetHeroWorths(const GameData& data, int firstSeed, int battles);

} // namespace Korvane::Sandbox
