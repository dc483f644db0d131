#pragma once
#include "model/map/Island.h"
#include "tests/client/Navigator.h"
#include "tests/client/TutorialApp.h"

namespace Korvane::Client {

/// What it took to win every dungeon of an island.
struct IslandReport {
    int lastDay = 1;
    int battles = 0, battlesLost = 0; // without those of the daily quests
};

/// A new player who plays the game by taps and drags and pays no money. It comes once a day, wins the battles that the
/// daily quests ask for, and stays while it has Breakfast. After a second defeat it grows by automatic battles.
class CampaignPlayer {
public:
    /// Starts the gateway and a new installation, and plays the tutorial.
    CampaignPlayer(TutorialTest& game, int seed);

    /// Throws a `std::runtime_error` when it is stuck or keeps losing.
    IslandReport WinIsland(const Model::Island& island);
    /// Opens the screens of all routes, and the dialogs that need more than taps.
    void VisitAllScreens();
    /// Spends the Breakfast on that many automatic battles, or all of it, in the furthest dungeons that allow them.
    void FightAutomatically(int battles = std::numeric_limits<int>::max());
    /// By the island's pin on the map, which also makes it the home island.
    void TravelTo(const std::string& islandId);
    /// Moves the clock on to the next day, and collects what has come meanwhile.
    void WaitForNextDay();
    /// On each day so far.
    const std::vector<int>& Victories() const { return _victories; }

private:
    void WinDungeon(const Model::Island& island, const std::string& dungeonId, IslandReport& report);
    /// Does errands, upgrades heroes and waits, until the battle can start.
    void GetReady(const std::string& dungeonId);
    bool Fight(const Model::Island& island, const std::string& dungeonId);
    void PlayQuests();
    void TapNode(const std::string& dungeonId);

    TutorialTest& _game;
    const Navigator _navigator{_game};
    std::vector<int> _victories{0};
    std::atomic<int> _battleSeed = 0; // of the battle that was started last
};

} // namespace Korvane::Client
