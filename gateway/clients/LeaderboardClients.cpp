/*
 * Reads leaderboards through one shared template. The board travels in the request body, while the
 * base path, page and contestant go into the address. This is why even plain reads are POST
 * requests. The global client fixes the board and forwards to the template.
 */
#include "gateway/clients/LeaderboardClients.h"
#include "common/http/JsonClient.h"
#include "gateway/clients/Uri.h"
#include "model/events/Event.h"
#include "model/resources/Loot.h"

namespace Korvane::Gateway {

template <class Board>
std::vector<LeaderboardEntry> LeaderboardsClientBase<Board>::GetContestants(const Board& board, int skip,
                                                                            int amount) const {
    // With the base path "event", a skip of 20 and an amount of 10, this posts to
    // "event/leaderboard/window?skip=20&amount=10", which leaves out the first 20 entries.
    return _http.Post<std::vector<LeaderboardEntry>>(
        Uri("{}/leaderboard/window?skip={}&amount={}", _basePath, skip, amount), board);
}
template <class Board>
LeaderboardEntry LeaderboardsClientBase<Board>::GetContestant(const Board& board, const Guid& contestantId) const {
    return _http.Post<LeaderboardEntry>(Uri("{}/leaderboard/contestant/{}", _basePath, contestantId), board);
}
template <class Board> LeaderboardEntry LeaderboardsClientBase<Board>::GetCurrentPlayer(const Board& board) const {
    return _http.Post<LeaderboardEntry>(Uri("{}/leaderboard/me", _basePath), board);
}
template <class Board> double LeaderboardsClientBase<Board>::GetContestantCount(const Board& board) const {
    return _http.Post<double>(Uri("{}/leaderboard/count", _basePath), board);
}

// The template's methods are defined in this source file, so other files can link only against the
// instantiations listed here. A new Board type needs its own line.
template class LeaderboardsClientBase<Guid>;
template class LeaderboardsClientBase<std::string>;
template class LeaderboardsClientBase<Combat::CombatEventContext>;

// This path has the plural "leaderboards" and is written out in full instead of using the base
// path.
std::vector<LootResults> EventLeaderboardClient::ClaimRewards(const Guid& eventInstanceId) const {
    return _http.Get<std::vector<LootResults>>(Uri("event/leaderboards/{}/rewards", eventInstanceId));
}

static const std::string GlobalStars = "lb_global_stars";

std::vector<LeaderboardEntry> GlobalLeaderboardClient::GetContestants(int skip, int amount) const {
    // The base must be named here, because this class's own GetContestants hides the inherited
    // one. Unqualified, the call with three arguments wouldn't compile.
    return LeaderboardsClientBase::GetContestants(GlobalStars, skip, amount);
}
LeaderboardEntry GlobalLeaderboardClient::GetContestant(const Guid& contestantId) const {
    return LeaderboardsClientBase::GetContestant(GlobalStars, contestantId);
}
LeaderboardEntry GlobalLeaderboardClient::GetCurrentPlayer() const {
    return LeaderboardsClientBase::GetCurrentPlayer(GlobalStars);
}
double GlobalLeaderboardClient::GetContestantCount() const {
    return LeaderboardsClientBase::GetContestantCount(GlobalStars);
}

} // namespace Korvane::Gateway
