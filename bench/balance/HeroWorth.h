#pragma once
#include "bench/balance/Battle.h"

namespace Korvane::Sandbox {

Heroes GetAllHeroes(const GameData& data, int level, int stars);

/// In points of the victories of random teams.
struct HeroWorth {
    std::string name;
    double inTeam = 0, leadersSkill = 0;
};

/// Plays that many battles at equal levels, over several dungeons. The levels are those that win about half of them.
std::vector<HeroWorth> GetHeroWorths(const GameData& data, int firstSeed, int battles);

} // namespace Korvane::Sandbox
