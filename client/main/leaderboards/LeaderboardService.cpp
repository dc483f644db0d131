#include "client/main/leaderboards/LeaderboardService.h"
#include "gateway/ApiGatewayClient.h"
#include "gateway/clients/MapNodeClient.h"
#include "gateway/clients/PlayerClients.h"
#include "model/player/PlayerNameBuilder.h"

namespace Korvane::Client {

/// The avatar of players without a public profile.
static constexpr const char* DefaultAvatarId = "Bram";

Task<CompositeLeaderboard> LeaderboardServiceBase::GetLeaderboardAsync(int skip, int amount) {
    const auto entries = co_await GetLeaderboardEntriesAsync(skip, amount);
    std::vector<Guid> ids;
    for (const auto& entry : entries) ids.push_back(entry.ContestantId);
    const auto profiles = co_await _gateway.PlayerProfile().GetPlayerProfilesAsync(ids);

    CompositeLeaderboard board;
    for (const auto& entry : entries) {
        const auto& id = entry.ContestantId;
        const auto known = std::ranges::find(profiles, id, &Model::PublicPlayerProfile::Id);
        board.push_back({entry, known != profiles.end() ? *known : Model::PublicPlayerProfile{}});
        if (known != profiles.end()) continue;
        auto& profile = board.back().PublicProfile;
        profile.Id = id;
        profile.Name = Model::PlayerNameBuilder::Build(id);
        profile.AvatarResourceId = DefaultAvatarId;
    }
    co_return board;
}

Task<std::optional<double>> GlobalLeaderboardService::GetCurrentPlayerRank() {
    co_return (co_await _gateway.MapNode().GlobalLeaderboard.GetCurrentPlayerAsync()).Rank;
}

Task<LeaderboardServiceBase::Entries> GlobalLeaderboardService::GetLeaderboardEntriesAsync(int skip, int amount) {
    return _gateway.MapNode().GlobalLeaderboard.GetContestantsAsync(skip, amount);
}

} // namespace Korvane::Client
