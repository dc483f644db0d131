#pragma once
#include "tests/strategy/Battle.h"

namespace Korvane::Sandbox {

/// How often sensible play begins a turn without any card that hurts an enemy.
struct HandChoice {
    Heroes team;
    int hands = 0, withoutAttack = 0;
    double Percent() const { return 100.0 * withoutAttack / std::max(1, hands); }
};

/// How often sensible play uses a card in a turn whose hand holds it.
struct CardUse {
    std::string name;
    int held = 0, played = 0;
    double Percent() const { return 100.0 * played / std::max(1, held); }
};

struct HandStatistics {
    std::vector<HandChoice> teams; // the worst first
    std::vector<CardUse> cards;    // by hero
};

/// The hands of each given team, in that many battles each.
HandStatistics GetHandStatistics(const GameData& data, const std::vector<Heroes>& teams, const std::string& dungeonId,
                                 int firstSeed, int battles);

} // namespace Korvane::Sandbox
