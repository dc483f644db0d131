#pragma once
#include "bench/balance/Battle.h"
#include "common/tasks/Clock.h"
#include "sandbox/Player.h"

namespace Korvane::Sandbox {

/// A player who pays nothing, comes once a day and uses up the Breakfast, by the gateway's rules alone. It behaves like
/// the `CampaignPlayer` of the tests, which plays on the real screens and takes a thousand times longer.
class FreePlayer {
public:
    struct Day {
        int victories = 0, levels = 0;
    };
    /// The player before the first battle in a dungeon.
    struct Attempt {
        std::string dungeonId;
        int day = 1, level = 1;
        Heroes team;
        int wonOnDay = 0; // 0 if it never was
    };
    struct Campaign {
        std::vector<Day> days{{}};
        std::vector<Attempt> attempts;
    };

    FreePlayer(const GameData& data, int seed);

    /// Until the last boss is defeated, or for that many days.
    Campaign Play(int maxDays);

private:
    /// Returns false, and changes nothing, if the gateway refuses it.
    bool Try(const std::function<void(Player&)>& rule);
    bool Has(const std::string& resourceId, std::int64_t amount) const;
    bool CanPayFor(const std::string& dungeonId) const;
    /// The strongest heroes, given the colours of the enemies.
    Heroes ChooseTeam(const std::string& dungeonId) const;

    void WinDungeon(const std::string& dungeonId);
    bool Win(const std::string& dungeonId);
    void StartNextDay();
    void PlayQuests();
    void FightAutomatically(int battles);

    void RunErrands();
    void LevelUp();
    void UpgradeHeroes(const std::string& dungeonId);

    ManualClock _clock;
    ClockScope _scope{_clock};
    Player _player;
    int _seed;
    Campaign _campaign;
};

} // namespace Korvane::Sandbox
