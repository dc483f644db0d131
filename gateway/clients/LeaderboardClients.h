#pragma once
#include "combat_engine/creation/CombatContext.h"
#include "gateway/clients/GatewayClient.h"

namespace Korvane::Model {
struct LeaderboardEntry;
struct LootResults;
} // namespace Korvane::Model

namespace Korvane::Gateway {

/// Leaderboards of one kind. A `Board` names one of them.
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

/// The boards of events, each named by the id of its event instance.
class EventLeaderboardClient : public LeaderboardsClientBase<Guid> {
public:
    explicit EventLeaderboardClient(IHttpClient& httpClient) : LeaderboardsClientBase(httpClient, "event") {}

    std::vector<LootResults> ClaimRewards(const Guid& eventInstanceId) const;

    ASYNC_FORMS(ClaimRewards)
};

/// The boards of battles that several players fight.
class MultiplayerLeaderboardsClient : public LeaderboardsClientBase<Combat::CombatEventContext> {
public:
    explicit MultiplayerLeaderboardsClient(IHttpClient& httpClient) : LeaderboardsClientBase(httpClient, "combat") {}
};

/// The board of all players by the stars that they have won.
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
