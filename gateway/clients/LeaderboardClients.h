#pragma once
#include "combat_engine/creation/CombatContext.h"
#include "gateway/clients/GatewayClient.h"

namespace Korvane::Model {
struct LeaderboardEntry;
struct LootResults;
} // namespace Korvane::Model

namespace Korvane::Gateway {

/// Leaderboards of one kind. A `Board` identifies one of them.
template <class Board> class LeaderboardsClientBase : protected GatewayClient {
public:
    /// A page of the entries, in the order of their ranks.
    std::vector<LeaderboardEntry> GetContestants(const Board& board, int skip, int amount) const;
    LeaderboardEntry GetContestant(const Board& board, const Guid& contestantId) const;
    LeaderboardEntry GetCurrentPlayer(const Board& board) const;
    double GetContestantCount(const Board& board) const;

    ASYNC_FORMS(GetContestants, GetContestant, GetCurrentPlayer, GetContestantCount)

protected:
    LeaderboardsClientBase(IHttpClient& httpClient, std::string basePath)
        : GatewayClient(httpClient), _basePath(std::move(basePath)) {}

private:
    const std::string _basePath;
};

/// Event leaderboards, identified by event instance id.
class EventLeaderboardClient : public LeaderboardsClientBase<Guid> {
public:
    explicit EventLeaderboardClient(IHttpClient& httpClient) : LeaderboardsClientBase(httpClient, "event") {}

    std::vector<LootResults> ClaimRewards(const Guid& eventInstanceId) const;

    ASYNC_FORMS(ClaimRewards)
};

/// The leaderboards of multiplayer battles.
class MultiplayerLeaderboardsClient : public LeaderboardsClientBase<Combat::CombatEventContext> {
public:
    explicit MultiplayerLeaderboardsClient(IHttpClient& httpClient) : LeaderboardsClientBase(httpClient, "combat") {}
};

/// The leaderboard of all players, ranked by stars.
class GlobalLeaderboardClient : LeaderboardsClientBase<std::string> {
public:
    explicit GlobalLeaderboardClient(IHttpClient& httpClient) : LeaderboardsClientBase(httpClient, "leaderboards") {}

    std::vector<LeaderboardEntry> GetContestants(int skip, int amount) const;
    LeaderboardEntry GetContestant(const Guid& contestantId) const;
    LeaderboardEntry GetCurrentPlayer() const;
    double GetContestantCount() const;

    ASYNC_FORMS(GetContestants, GetContestant, GetCurrentPlayer, GetContestantCount)
};

} // namespace Korvane::Gateway
