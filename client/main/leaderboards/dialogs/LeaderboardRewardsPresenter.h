#pragma once
#include "client/main/leaderboards/LeaderboardContext.h"
#include "engine/scene/Ref.h"

namespace Korvane::Client {
class IResourceFacade;
class LeaderboardRewardsDialog;
class LootTableService;
struct LeaderboardRewardTier;

/// Fills the rewards dialog with the tiers of the event or shared dungeon that the player entered last.
class LeaderboardRewardsPresenter : public std::enable_shared_from_this<LeaderboardRewardsPresenter> {
public:
    LeaderboardRewardsPresenter(const LeaderboardContextResolver& contextResolver, const LootTableService& lootTables,
                                IResourceFacade& resources)
        : _contextResolver(contextResolver), _lootTableService(lootTables), _resources(resources) {}

    void Initialize(LeaderboardRewardsDialog& view);

private:
    /// Shows the tiers at once, and the player's mark when the rank has been read.
    Task<> LoadRewards(IEventLeaderboardService& board);
    LeaderboardRewardTier Describe(const Model::RewardTier& tier) const;

    const LeaderboardContextResolver& _contextResolver;
    const LootTableService& _lootTableService;
    IResourceFacade& _resources;
    Engine::Ref<LeaderboardRewardsDialog> _view;
};

} // namespace Korvane::Client
