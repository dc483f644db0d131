/*
 * Loads pages of a leaderboard in two steps: a virtual method fetches the raw entries, then the
 * factory builds the composite board from them. A derived leaderboard thus only chooses its
 * gateway call, as the global one does here.
 */
#include "client/main/leaderboards/LeaderboardService.h"
#include "gateway/ApiGatewayClient.h"
#include "gateway/clients/MapNodeClient.h"

namespace Korvane::Client {

Task<CompositeLeaderboard> LeaderboardServiceBase::GetLeaderboardAsync(int skip, int amount) {
    auto entries = co_await GetLeaderboardEntriesAsync(skip, amount);
    co_return co_await _leaderboardFactory.CreateAsync(std::move(entries));
}

Task<std::optional<double>> GlobalLeaderboardService::GetCurrentPlayerRank() {
    co_return (co_await _gateway.MapNode().GlobalLeaderboard.GetCurrentPlayerAsync()).Rank;
}

Task<LeaderboardServiceBase::Entries> GlobalLeaderboardService::GetLeaderboardEntriesAsync(int skip, int amount) {
    return _gateway.MapNode().GlobalLeaderboard.GetContestantsAsync(skip, amount);
}

} // namespace Korvane::Client
