/*
 * Declares the presenter that stands between the leaderboard dialogs and the event and multiplayer
 * boards, and the reward tier it hands to them. It turns the loot tables behind the tiers into
 * plain resource quantities, so the dialogs needn't know either.
 */
#pragma once
#include "client/main/leaderboards/EventLeaderboardServices.h"
#include "model/resources/Resource.h"

namespace Korvane::Client {
class LootTableService;

// The rewards for one range of ranks.
struct LeaderboardRewardTier {
    Model::Interval Ranks;
    std::vector<Model::ResourceQuantity> Rewards;
};

/// Finds the event or shared dungeon that the player entered last, whose end and rewards the leaderboard shows.
class LeaderboardPresenter {
public:
    LeaderboardPresenter(const DungeonService& dungeons, GlobalStateService& globalState, const IIslandService& islands,
                         const EventService& events, EventLeaderboardService& eventBoard,
                         MultiplayerLeaderboardService& multiplayerBoard, const LootTableService& lootTables)
        : _dungeons(dungeons), _globalState(globalState), _islands(islands), _events(events), _eventBoard(eventBoard),
          _multiplayerBoard(multiplayerBoard), _lootTables(lootTables) {}

    void Initialize();
    bool IsRaidBoss() const { return _isRaidBoss; }
    // True in exactly the two cases where a board was initialized: a multiplayer dungeon, or an
    // event run, which sets the end time.
    bool HasRewards() const { return _isRaidBoss || _endTime; }
    /// Absent without a run of an event.
    std::optional<DateTime> EventInstanceEndTime() const { return _endTime; }
    /// Both need `HasRewards`.
    std::vector<LeaderboardRewardTier> GetRewardTiers() const;
    Task<std::optional<double>> GetCurrentPlayerRank() const;

private:
    // These references are not owned, so the services must outlive the presenter.
    const DungeonService& _dungeons;
    GlobalStateService& _globalState;
    const IIslandService& _islands;
    const EventService& _events;
    EventLeaderboardService& _eventBoard;
    MultiplayerLeaderboardService& _multiplayerBoard;
    const LootTableService& _lootTables;
    bool _isRaidBoss = false;
    // Set together with the event board's instance id, so a value here also means that this board
    // is ready for use.
    std::optional<DateTime> _endTime;
};

} // namespace Korvane::Client
