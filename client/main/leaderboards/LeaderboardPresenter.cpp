/*
 * Determines whether the player's last dungeon was a multiplayer one and whether the current
 * island has an available event run, then answers for the matching board. `Initialize` prepares
 * the boards and sets the flag and the end time, and the later queries choose their board by that
 * flag.
 */
#include "client/main/leaderboards/LeaderboardPresenter.h"
#include "client/foundation/state/GlobalStateService.h"
#include "client/heroes/loot/LootTableService.h"
#include "client/main/events/EventService.h"
#include "client/map/dungeons/DungeonService.h"
#include "client/map/islands/IslandService.h"

namespace Korvane::Client {

void LeaderboardPresenter::Initialize() {
    // Without an island a new presenter keeps its defaults, so it reports no rewards and no end
    // time.
    if (_islands.CurrentIslandId.empty()) return;
    const std::string dungeonId = _globalState.CurrentDungeonIdState.TryGet();
    _isRaidBoss = !dungeonId.empty() && _dungeons.Get(dungeonId)->Blueprint->IsMultiplayer();
    if (_isRaidBoss) _multiplayerBoard.Initialize();

    const auto island = _islands.Get(_islands.CurrentIslandId);
    // The multiplayer flag is already set here, so such a dungeon keeps its rewards on other
    // islands too, only without an end time.
    if (island->Type != IslandType::Event || !island->UnlockRequirement) return;
    for (const auto& instance : _events.GetAllEventInstances()) {
        if (instance->EventId != island->UnlockRequirement->EventId || !_events.IsAvailable(*instance)) continue;
        _eventBoard.Initialize(instance->Id);
        _endTime = instance->End;
        return;
    }
}

std::vector<LeaderboardRewardTier> LeaderboardPresenter::GetRewardTiers() const {
    std::vector<LeaderboardRewardTier> tiers;
    for (const auto& tier : _isRaidBoss ? _multiplayerBoard.GetRewards() : _eventBoard.GetRewards()) {
        auto& rewards = tiers.emplace_back(LeaderboardRewardTier{tier.Interval, {}}).Rewards;
        // A tier whose loot table isn't found still gets its row of ranks, with no rewards. For
        // the others the amount shown is the most that an item can yield.
        if (const auto table = _lootTables.Get(tier.LootTableId))
            for (const auto& item : table->Items) rewards.push_back({item.ResourceId, item.MaxAmount});
    }
    return tiers;
}

Task<std::optional<double>> LeaderboardPresenter::GetCurrentPlayerRank() const {
    return _isRaidBoss ? _multiplayerBoard.GetCurrentPlayerRank() : _eventBoard.GetCurrentPlayerRank();
}

} // namespace Korvane::Client
