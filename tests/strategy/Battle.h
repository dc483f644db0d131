#pragma once
#include "sandbox/GameData.h"

namespace Korvane::Combat {
class CombatState;
namespace Hybrid {
struct CombatAction;
}
} // namespace Korvane::Combat

namespace Korvane::Sandbox {

using Heroes = std::vector<std::shared_ptr<PlayerCombatant>>;

/// A way of playing: any card at the first enemy, what the automatic battle does, with `ChooseByLookahead`, or with
/// `ChooseAndSaveUltimate`.
enum class Play { AnyCard, Automatic, Sensible, Saving };

struct Outcome {
    bool isWon = false;
    int stars = 0;
    double greatestLoss = 0; // of a hero's whole health, in a turn of its team and the enemies' next one
    double lowestHealth = 1; // of a hero, as a part of its whole one
    int actions = 0;         // of both teams
    double byUltimate = 0;   // the greatest part of the last wave's health that one took
    bool isAnswered = false; // the last wave's enemies have had a turn
};
/// Sees each of the player's actions before it is executed; `turn` counts the turns of both teams.
using ActionWatcher =
    std::function<void(const Combat::CombatState& state, int turn, const Combat::Hybrid::CombatAction& action)>;

/// The gateway takes no longer recording of a battle.
inline constexpr int MaxActions = 1000;

Heroes GetAllHeroes(const GameData& data, int level, int stars);
/// Each team of four that the heroes can form.
std::vector<Heroes> GetAllTeams(const Heroes& heroes);
/// Some dungeons of events are for one race only.
bool MayEnter(const GameData& data, const Dungeon& dungeon, const PlayerCombatant& hero);

/// Gives up after `MaxActions`.
Outcome Fight(const GameData& data, const Heroes& heroes, const std::string& dungeonId, int seed, Play play,
              bool hasLeader = true, const ActionWatcher& watch = {});

/// Calls `run` for that many seeds, on several threads.
void ForEachSeed(int first, int count, const std::function<void(int)>& run);

struct Odds {
    double won = 0, greatestLoss = 0; // in percent; the loss is that of an average battle
    double closeCalls = 0;            // in percent: the battles in which a hero fell below half its health
    // In percent of the victories:
    double swept = 0;      // one Ultimate took 80 % of the last wave's health
    double unanswered = 0; // that wave's enemies never acted
};
/// Of battles that each team plays in turn.
Odds GetOdds(const GameData& data, const std::vector<Heroes>& teams, const std::string& dungeonId, Play play,
             int firstSeed, int battles);

struct LongBattle {
    std::string dungeonId;
    Heroes team;
    int actions = 0;
};
/// Of teams of four that play any card in each place of the later islands. With a `step` of 1 these are all teams, and
/// with a greater one only each of that many.
LongBattle GetLongestBattle(const GameData& data, int firstSeed, int step = 1);

} // namespace Korvane::Sandbox
