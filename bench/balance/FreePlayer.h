#pragma once
#include "common/tasks/Clock.h"
#include "sandbox/Player.h"
#include "tests/strategy/Battle.h"
#include <map>

namespace Korvane::Sandbox {

/// How often somebody comes who pays no money, and what for.
struct Habits {
    /// Breakfast for Sunbeads, at the price of the day's first purchase, or whenever it can be paid.
    enum class Offers { None, First, All };

    int visitsADay = 1; // up to three
    Offers offers = Offers::None;
    bool playsOnlyEvents = false;
    bool onlyGoesOn = false; // tries each place until it is won, for a defeat is free, and does no quests
};

/// A player who pays no money and uses up the Breakfast, by the gateway's rules alone. It behaves like the
/// `CampaignPlayer` of the tests, which plays on the real screens and takes a thousand times longer.
class FreePlayer {
public:
    struct Battles {
        int won = 0, lost = 0;
    };
    struct Day {
        int victories = 0, levels = 0;
        std::map<std::string, Battles> places; // by dungeon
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
        std::map<std::string, int> heroDays;        // on which it met them, by name
        int passFullOnDay = 0;                      // 0 if it never was
        std::map<std::string, std::int64_t> unused; // what it has of each resource
    };

    FreePlayer(const GameData& data, int seed, Habits habits = {});

    /// Until the last boss is defeated, or for that many days.
    Campaign Play(int maxDays);
    /// Until the end of that day, wherever it likes: it saves for the last heroes, and wants to lead in the events.
    Campaign PlayOn(int lastDay);

private:
    /// Returns false, and changes nothing, if the gateway refuses it.
    bool Try(const std::function<void(Player&)>& rule);
    bool Has(const std::string& resourceId, std::int64_t amount) const;
    bool CanPayFor(const std::string& dungeonId) const;
    /// The strongest heroes as they are, given the colours of the enemies.
    Heroes ChooseTeam(const std::string& dungeonId) const;
    /// Those that would be the strongest at the player's level, so newcomers are among them.
    Heroes ChooseTeamToRaise(const std::string& dungeonId) const;
    Heroes ChooseTeam(const std::string& dungeonId, const std::function<FixedPoint(PlayerCombatant)>& getPower) const;

    /// Tries until it has won, or until the end of that day.
    void WinDungeon(const std::string& dungeonId, int lastDay);
    bool Win(const std::string& dungeonId);
    bool WinAutomatically(const std::string& dungeonId);
    void CountBattle(const std::string& dungeonId, bool isWon);
    void ComeBack();
    void PlayQuests();
    void FightAutomatically(int battles);

    bool MayFight(const std::string& dungeonId);
    int GetAttraction(const std::string& dungeonId) const;
    void UseUpBreakfast();

    bool LacksHeroOf(const std::string& tokenId) const;
    void BuyBreakfast();
    void BuyTokens();
    void RunErrands();
    void LevelUp();
    /// To all stars and tiers that it can pay; returns whether there were any.
    bool Promote(const Guid& heroId);
    void UpgradeHeroes(const std::string& dungeonId);

    ManualClock _clock;
    ClockScope _scope{_clock};
    Player _player;
    int _seed;
    const Habits _habits;
    Campaign _campaign;
};

} // namespace Korvane::Sandbox
