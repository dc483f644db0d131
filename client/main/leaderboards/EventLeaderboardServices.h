#pragma once
#include "client/main/leaderboards/LeaderboardService.h"
#include "combat_engine/creation/CombatContext.h"

namespace Korvane::Client {
class DungeonService;
class EventService;
struct GlobalStateService;
class IIslandService;

/// A board that ends one day and then pays.
class IEventLeaderboardService {
public:
    virtual ~IEventLeaderboardService() = default;
    virtual DateTime GetCurrentEventInstanceEndDateTime() const = 0;
    virtual const std::vector<Model::RewardTier>& GetRewards() const = 0;
};

/// The board of one run of an event. Name the run first.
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

/// The board of a dungeon whose enemies all players fight together: the one that the player has chosen.
class MultiplayerLeaderboardService : public LeaderboardServiceBase, public IEventLeaderboardService {
public:
    MultiplayerLeaderboardService(const Gateway::ApiGatewayClient& gateway, const EventService& events,
                                  const DungeonService& dungeons, const IIslandService& islands,
                                  GlobalStateService& globalState)
        : LeaderboardServiceBase(gateway), _events(events), _dungeons(dungeons), _islands(islands),
          _globalState(globalState) {}

    void Initialize();
    Task<std::optional<double>> GetCurrentPlayerRank() override;
    /// Throws an InvalidOperationException away from event islands.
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
