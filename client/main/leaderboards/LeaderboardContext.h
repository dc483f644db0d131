#pragma once
#include "client/main/leaderboards/EventLeaderboardServices.h"

namespace Korvane::Client {

/// The event or shared dungeon that the player entered last. It lasts until the next visit to an island.
struct LeaderboardContext {
    bool IsEvent = false, IsRaidBoss = false;
    IEventLeaderboardService* Board = nullptr; // whose rewards apply; null for an event without a run
    std::optional<DateTime> EndTime;           // of the event's run; the earliest date if only the next one is known
};

class LeaderboardContextResolver {
public:
    LeaderboardContextResolver(const DungeonService& dungeons, GlobalStateService& globalState,
                               const IIslandService& islands, const EventService& events,
                               EventLeaderboardService& eventBoard, MultiplayerLeaderboardService& multiplayerBoard)
        : _dungeons(dungeons), _globalState(globalState), _islands(islands), _events(events), _eventBoard(eventBoard),
          _multiplayerBoard(multiplayerBoard) {}

    /// Also initializes the board that it returns.
    LeaderboardContext Resolve() const;

private:
    const DungeonService& _dungeons;
    GlobalStateService& _globalState;
    const IIslandService& _islands;
    const EventService& _events;
    EventLeaderboardService& _eventBoard;
    MultiplayerLeaderboardService& _multiplayerBoard;
};

} // namespace Korvane::Client
