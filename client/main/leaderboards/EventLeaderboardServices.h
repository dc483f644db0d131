#pragma once
#include "client/main/leaderboards/LeaderboardService.h"
#include "combat_engine/creation/CombatContext.h"

namespace Korvane::Client {
class DungeonService;
class EventService;
struct GlobalStateService;
class IIslandService;

/// The first run of the event that is played on the current island. Null on any other island, and on none.
std::shared_ptr<const Model::EventInstance> FindRunOfCurrentIsland(const IIslandService& islands,
                                                                   const EventService& events);

/// A leaderboard with an end date and rewards.
class IEventLeaderboardService : public virtual ILeaderboardService {
public:
    virtual DateTime GetCurrentEventInstanceEndDateTime() const = 0;
    virtual const std::vector<Model::RewardTier>& GetRewards() const = 0;
};

/// The leaderboard of one event instance. Call `Initialize` first.
class EventLeaderboardService : public LeaderboardServiceBase, public IEventLeaderboardService {
public:
    EventLeaderboardService(const Gateway::ApiGatewayClient& gateway, const EventService& events)
        : LeaderboardServiceBase(gateway), _events(events) {}

    void Initialize(const Guid& eventInstanceId) { _eventInstanceId = eventInstanceId; }
    Task<std::optional<double>> GetCurrentPlayerRank() override;
    DateTime GetCurrentEventInstanceEndDateTime() const override;
    const std::vector<Model::RewardTier>& GetRewards() const override;

private:
    Task<Entries> GetLeaderboardEntriesAsync(int skip, int amount) override;
    const EventService& _events;
    Guid _eventInstanceId;
};

/// The leaderboard of the selected multiplayer dungeon, whose enemies all players fight together.
class MultiplayerLeaderboardService : public LeaderboardServiceBase, public IEventLeaderboardService {
public:
    MultiplayerLeaderboardService(const Gateway::ApiGatewayClient& gateway, const EventService& events,
                                  const DungeonService& dungeons, const IIslandService& islands,
                                  GlobalStateService& globalState)
        : LeaderboardServiceBase(gateway), _events(events), _dungeons(dungeons), _islands(islands),
          _globalState(globalState) {}

    void Initialize();
    Task<std::optional<double>> GetCurrentPlayerRank() override;
    /// Throws an InvalidOperationException if the current island is not an event island.
    DateTime GetCurrentEventInstanceEndDateTime() const override;
    const std::vector<Model::RewardTier>& GetRewards() const override;

private:
    Task<Entries> GetLeaderboardEntriesAsync(int skip, int amount) override;
    const EventService& _events;
    const DungeonService& _dungeons;
    const IIslandService& _islands;
    GlobalStateService& _globalState;
    Combat::CombatEventContext _context;
};

} // namespace Korvane::Client
