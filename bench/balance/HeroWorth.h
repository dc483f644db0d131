#pragma once
#include "bench/balance/Battle.h"

namespace Korvane::Sandbox {

/// What a hero adds to the victories of random teams, in points.
struct HeroWorth {
    std::string name;
    double inTeam = 0, asLeader = 0;
};

/// Plays that many battles at equal levels, over several dungeons. The levels are those that win about half of them.
std::vector<HeroWorth> GetHeroWorths(const GameData& data, int battles);

} // namespace Korvane::Sandbox
