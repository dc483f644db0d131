#pragma once
#include "client/main/leaderboards/CompositeLeaderboardFactory.h"

namespace Korvane::Client {

class ILeaderboardService {
public:
    virtual ~ILeaderboardService() = default;
    virtual Task<std::optional<double>> GetCurrentPlayerRank() = 0;
    /// A page of the leaderboard, ordered by rank.
    virtual Task<CompositeLeaderboard> GetLeaderboardAsync(int skip, int amount) = 0;
};

/// Base of the leaderboards: loads the entries, then their profiles.
class LeaderboardServiceBase : public virtual ILeaderboardService, public Service {
public:
    explicit LeaderboardServiceBase(const Gateway::ApiGatewayClient& gateway)
        : _gateway(gateway), _leaderboardFactory(gateway) {}
    Task<CompositeLeaderboard> GetLeaderboardAsync(int skip, int amount) override;

protected:
    using Entries = std::vector<Model::LeaderboardEntry>;
    virtual Task<Entries> GetLeaderboardEntriesAsync(int skip, int amount) = 0;
    const Gateway::ApiGatewayClient& _gateway;

private:
    CompositeLeaderboardFactory _leaderboardFactory;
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
