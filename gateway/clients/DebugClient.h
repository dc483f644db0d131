/*
 * Declares the debugging operations twice: as an interface that callers can depend on or replace,
 * and as the client that sends them to the gateway.
 */
#pragma once
#include "gateway/clients/GatewayClient.h"

namespace Korvane::Model {
struct LootResults;
struct PlayerResource;
} // namespace Korvane::Model

namespace Korvane::Gateway {

/// Modifies the player directly, bypassing the game's rules. For tests.
class IDebugClient {
public:
    virtual ~IDebugClient() = default;
    virtual void DeletePlayer() const = 0;
    virtual std::shared_ptr<PlayerResource> CreateResource(const PlayerResource& resource) const = 0;
    virtual std::shared_ptr<PlayerResource> UpdateResource(const PlayerResource& resource) const = 0;
    /// Wins each of the dungeons.
    virtual LootResults PlayDungeons(const std::vector<std::string>& dungeonIds) const = 0;
};

// The gateway base is private, so outside code can convert this client to IDebugClient but not to
// GatewayClient.
class DebugClient : GatewayClient, public IDebugClient {
public:
    using GatewayClient::GatewayClient;

    void DeletePlayer() const override;
    std::shared_ptr<PlayerResource> CreateResource(const PlayerResource& resource) const override;
    std::shared_ptr<PlayerResource> UpdateResource(const PlayerResource& resource) const override;
    LootResults PlayDungeons(const std::vector<std::string>& dungeonIds) const override;

    // These are templates, which can't be virtual, so they are callable on this class but not
    // through IDebugClient.
    ASYNC_FORMS(DeletePlayer, CreateResource, UpdateResource, PlayDungeons)
};

} // namespace Korvane::Gateway
