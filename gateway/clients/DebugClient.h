#pragma once
#include "gateway/clients/GatewayClient.h"

namespace Korvane::Model {
struct LootResults;
struct PlayerResource;
} // namespace Korvane::Model

namespace Korvane::Gateway {

/// Modifies the player directly, bypassing the game's rules. For tests.
class DebugClient : GatewayClient {
public:
    using GatewayClient::GatewayClient;

    void DeletePlayer() const;
    std::shared_ptr<PlayerResource> CreateResource(const PlayerResource& resource) const;
    std::shared_ptr<PlayerResource> UpdateResource(const PlayerResource& resource) const;
    /// Wins each of the dungeons.
    LootResults PlayDungeons(const std::vector<std::string>& dungeonIds) const;

    ASYNC_FORMS(DeletePlayer, CreateResource, UpdateResource, PlayDungeons)
};

} // namespace Korvane::Gateway
