#pragma once
#include "model/map/Island.h"
#include "tests/client/Navigator.h"
#include "tests/client/TutorialApp.h"

namespace Korvane::Client {

/// What it took to win every dungeon of an island.
struct IslandReport {
    int days = 1, sittings = 1; // those in which it was played
    int battles = 0, battlesLost = 0, automaticBattles = 0;
};

/// A new player who plays the game by taps and drags and pays no money. It comes three times a day and stays while it
/// has Breakfast. After a defeat it grows by automatic battles before it tries again.
class CampaignPlayer {
public:
    /// Starts the gateway and a new installation, and plays the tutorial.
    CampaignPlayer(TutorialTest& game, int seed);

    /// The campaign's islands in order, then those of the events.
    static std::vector<Model::Island> GetIslands();
    /// Throws a `std::runtime_error` when it is stuck or keeps losing.
    IslandReport WinIsland(const Model::Island& island);
    /// Opens the screens of all routes, and the dialogs that need more than taps.
    void VisitAllScreens();
    /// Spends the Breakfast on automatic battles in the furthest dungeons that allow them.
    void FightAutomatically();
    /// By the island's pin on the map, which also makes it the home island.
    void TravelTo(const std::string& islandId);
    /// Moves the clock on, and collects what has come meanwhile.
    void WaitForNextSitting();

private:
    void WinDungeon(const Model::Island& island, const std::string& dungeonId);
    /// Does errands, upgrades heroes and waits, until the battle can start.
    void GetReady(const Model::Island& island, const std::string& dungeonId);
    bool Fight(const Model::Island& island, const std::string& dungeonId);
    void TapNode(const std::string& dungeonId);

    TutorialTest& _game;
    const Navigator _navigator{_game};
    IslandReport _report;
};

} // namespace Korvane::Client
