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

/// Joins entries with their profiles. A player without a public profile gets a generated name and the default avatar.
class CompositeLeaderboardFactory : public Service {
public:
    static constexpr const char* DefaultAvatarId = "Bram";

    explicit CompositeLeaderboardFactory(const Gateway::ApiGatewayClient& gateway) : _gateway(gateway) {}
    Task<CompositeLeaderboard> CreateAsync(std::vector<Model::LeaderboardEntry> leaderboardEntries);

private:
    const Gateway::ApiGatewayClient& _gateway;
};

} // namespace Korvane::Client
