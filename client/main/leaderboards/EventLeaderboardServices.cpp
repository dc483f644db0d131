/*
 * Supplies the end date, reward tiers, player rank and entries of a leaderboard, either for one
 * event run or for the selected multiplayer dungeon. Each service first stores the key of its
 * board, an instance id or a combat context, and its other methods pass that key to the gateway or
 * look it up in the event and dungeon services. `Initialize` therefore has to come first, and a
 * second call points the same object at another board. Dates and rewards are returned directly,
 * while ranks and entries are awaited from the gateway.
 */
#include "client/main/leaderboards/EventLeaderboardServices.h"
#include "client/foundation/state/GlobalStateService.h"
#include "client/main/events/EventService.h"
#include "client/services/dungeons/DungeonService.h"
#include "client/services/islands/IslandService.h"
#include "common/checks/Checks.h"
#include "gateway/ApiGatewayClient.h"
#include "gateway/clients/CombatClients.h"
#include "gateway/clients/LeaderboardClients.h"

namespace Korvane::Client {

std::shared_ptr<const Model::EventInstance> FindRunOfCurrentIsland(const IIslandService& islands,
                                                                   const EventService& events) {
    if (islands.CurrentIslandId.empty()) return nullptr;
    const auto island = islands.Get(islands.CurrentIslandId);
    // An event island without an unlock requirement names no event, so it gives null just like an
    // ordinary island.
    if (island->Type != IslandType::Event || !island->UnlockRequirement) return nullptr;
    return events.GetEventInstance(island->UnlockRequirement->EventId.value_or(""));
}

// Callers dereference the result at once, so a missing run has to be stopped by this check.
static std::shared_ptr<const Model::EventInstance> GetInstance(const EventService& events, const Guid& id) {
    return VerifyNotNull(events.GetEventInstance(id), "eventInstanceId");
}

DateTime EventLeaderboardService::GetCurrentEventInstanceEndDateTime() const {
    return GetInstance(_events, _eventInstanceId)->End;
}

// Tiers are stored with the event and not with its run, hence the two lookups: instance id to
// event id, then event to tiers.
const std::vector<Model::RewardTier>& EventLeaderboardService::GetRewards() const {
    return VerifyNotNull(_events.Get(GetInstance(_events, _eventInstanceId)->EventId), "event")->RewardTiers;
}

Task<std::optional<double>> EventLeaderboardService::GetCurrentPlayerRank() {
    co_return (co_await _gateway.EventLeaderboard().GetCurrentPlayerAsync(_eventInstanceId)).Rank;
}

Task<LeaderboardServiceBase::Entries> EventLeaderboardService::GetLeaderboardEntriesAsync(int skip, int amount) {
    return _gateway.EventLeaderboard().GetContestantsAsync(_eventInstanceId, skip, amount);
}

// Assigning the whole context first drops the event id of an earlier call. It is then set again
// only if the current island has a run, so the order of the two statements matters.
void MultiplayerLeaderboardService::Initialize() {
    _context = {_globalState.CurrentDungeonIdState.TryGet()};
    if (const auto run = FindRunOfCurrentIsland(_islands, _events)) _context.EventInstanceId = run->Id;
}

DateTime MultiplayerLeaderboardService::GetCurrentEventInstanceEndDateTime() const {
    if (!_context.EventInstanceId) throw InvalidOperationException("This dungeon belongs to no event.");
    return GetInstance(_events, *_context.EventInstanceId)->End;
}

// Needs only the dungeon id, so unlike the end date it doesn't depend on an event run.
const std::vector<Model::RewardTier>& MultiplayerLeaderboardService::GetRewards() const {
    return _dungeons.GetRewardsMultiplayerDungeon(_context.DungeonId).MultiplayerRewardTiers;
}

Task<std::optional<double>> MultiplayerLeaderboardService::GetCurrentPlayerRank() {
    co_return (co_await _gateway.Combat().Leaderboards.GetCurrentPlayerAsync(_context)).Rank;
}

Task<LeaderboardServiceBase::Entries> MultiplayerLeaderboardService::GetLeaderboardEntriesAsync(int skip, int amount) {
    return _gateway.Combat().Leaderboards.GetContestantsAsync(_context, skip, amount);
}

} // namespace Korvane::Client
