/*
 * Works out which leaderboard applies to the player's current island and dungeon, and prepares it.
 * The flags come from the island's type and the dungeon's blueprint, the board from those and the
 * event's run, and the end time from the chosen board.
 */
#include "client/main/leaderboards/LeaderboardContext.h"
#include "client/foundation/state/GlobalStateService.h"
#include "client/main/events/EventService.h"
#include "client/services/dungeons/DungeonService.h"
#include "client/services/islands/IslandService.h"

namespace Korvane::Client {

LeaderboardContext LeaderboardContextResolver::Resolve() const {
    const std::string dungeonId = _globalState.CurrentDungeonIdState.Get();
    LeaderboardContext context{.IsEvent = !_islands.CurrentIslandId.empty() &&
                                          _islands.Get(_islands.CurrentIslandId)->Type == IslandType::Event,
                               .IsRaidBoss =
                                   !dungeonId.empty() && _dungeons.Get(dungeonId)->Blueprint->IsMultiplayer()};

    const auto run = FindRunOfCurrentIsland(_islands, _events);
    // A multiplayer dungeon takes precedence over the run, even on an event island. Its board
    // finds the run by itself in `Initialize`, so whenever `run` is set one of the branches has
    // set `Board`, which the end time below relies on.
    if (context.IsRaidBoss) {
        _multiplayerBoard.Initialize();
        context.Board = &_multiplayerBoard;
    } else if (run) {
        _eventBoard.Initialize(run->Id);
        context.Board = &_eventBoard;
    }
    // Once the run that the player entered has ended, the event's next one may be known already.
    if (run)
        context.EndTime = _events.IsAvailable(*run) ? context.Board->GetCurrentEventInstanceEndDateTime() : DateTime();
    return context;
}

} // namespace Korvane::Client
