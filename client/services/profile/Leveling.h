#pragma once
#include "client/services/profile/PlayerProfileModel.h"
#include "common/tasks/Task.h"

namespace Korvane::Gateway {
class PlayerProfileClient;
}

namespace Korvane::Client {
class IResourceFacade;

/// The player's progress towards the next level.
struct LevelProgress {
    std::int64_t Current = 0;
    std::optional<std::int64_t> Required; // none at the highest level
};

/// The levels of the player. Experience is a resource that is never spent: each level has a total to reach.
class Leveling : public Service {
public:
    Leveling(const Gateway::PlayerProfileClient& client, IResourceFacade& resources,
             std::shared_ptr<const PlayerLevelingConfig> config);

    bool IsMaxLevel(int level) const { return level >= _maxLevel; }
    /// The total experience required for a level; 0 for an unknown level.
    std::int64_t GetXpThreshold(int level) const;
    LevelProgress CalculateRelativeXPs(const PlayerProfileModel& model) const;
    /// Gains one level if there is enough experience; otherwise does nothing.
    Task<> LevelUp(PlayerProfileModel& model) const;

private:
    const Gateway::PlayerProfileClient& _client;
    IResourceFacade& _resources;
    const std::shared_ptr<const PlayerLevelingConfig> _config;
    const int _maxLevel;
};

} // namespace Korvane::Client
