#pragma once
#include "common/tasks/Task.h"
#include "model/events/Event.h"
#include "model/player/PlayerProfile.h"

namespace Korvane::Gateway {
class ApiGatewayClient;
}

namespace Korvane::Client {
using namespace Common;

/// A leaderboard entry with the player's public profile.
struct CompositeLeaderboardEntry {
    Model::LeaderboardEntry Entry;
    Model::PublicPlayerProfile PublicProfile;
};
using CompositeLeaderboard = std::vector<CompositeLeaderboardEntry>;

class ILeaderboardService {
public:
    virtual ~ILeaderboardService() = default;
    virtual Task<std::optional<double>> GetCurrentPlayerRank() = 0;
    /// A page of the leaderboard, ordered by rank.
    virtual Task<CompositeLeaderboard> GetLeaderboardAsync(int skip, int amount) = 0;
};

/// Base of the leaderboards: loads the entries, then their profiles. Players without a public profile get a generated
/// name.
class LeaderboardServiceBase : public ILeaderboardService, public Service {
public:
    explicit LeaderboardServiceBase(const Gateway::ApiGatewayClient& gateway) : _gateway(gateway) {}
    Task<CompositeLeaderboard> GetLeaderboardAsync(int skip, int amount) override;

protected:
    using Entries = std::vector<Model::LeaderboardEntry>;
    virtual Task<Entries> GetLeaderboardEntriesAsync(int skip, int amount) = 0;
    const Gateway::ApiGatewayClient& _gateway;
};

/// Ranks players by their total stars.
class GlobalLeaderboardService : public LeaderboardServiceBase {
public:
    using LeaderboardServiceBase::LeaderboardServiceBase;
    Task<std::optional<double>> GetCurrentPlayerRank() override;

private:
    Task<Entries> GetLeaderboardEntriesAsync(int skip, int amount) override;
};

} // namespace Korvane::Client
