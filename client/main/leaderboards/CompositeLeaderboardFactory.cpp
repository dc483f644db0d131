/*
 * Joins leaderboard entries with player profiles. All profiles are requested in one call, and the
 * board then keeps the order and number of the entries.
 */
#include "client/main/leaderboards/CompositeLeaderboardFactory.h"
#include "gateway/ApiGatewayClient.h"
#include "gateway/clients/PlayerClients.h"
#include "model/player/PlayerNameBuilder.h"
#include <algorithm>

namespace Korvane::Client {

static Model::PublicPlayerProfile GenerateProfile(const Guid& contestantId) {
    Model::PublicPlayerProfile profile;
    profile.Id = contestantId;
    profile.Name = Model::PlayerNameBuilder::Build(contestantId);
    profile.AvatarResourceId = CompositeLeaderboardFactory::DefaultAvatarId;
    return profile;
}

// Takes the entries by value: they are read again after the co_await, when a caller's vector might
// be gone.
Task<CompositeLeaderboard>
CompositeLeaderboardFactory::CreateAsync(std::vector<Model::LeaderboardEntry> leaderboardEntries) {
    std::vector<Guid> ids;
    for (const auto& entry : leaderboardEntries) ids.push_back(entry.ContestantId);
    const auto profiles = co_await _gateway.PlayerProfile().GetPlayerProfilesAsync(ids);

    CompositeLeaderboard board;
    for (const auto& entry : leaderboardEntries) {
        // Matched by id, not by position, so the answer may be in another order or leave players
        // out.
        const auto known = std::ranges::find(profiles, entry.ContestantId, &Model::PublicPlayerProfile::Id);
        board.push_back({entry, known != profiles.end() ? *known : GenerateProfile(entry.ContestantId)});
    }
    co_return board;
}

} // namespace Korvane::Client
