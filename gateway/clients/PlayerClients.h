/*
 * Declares the clients for the player's own data: profile, balances, heroes and teams. They hold
 * no data of their own, and their blocking methods have asynchronous forms on the shared queue.
 * The team client also serves as a read-only repository.
 */
#pragma once
#include "gateway/clients/GatewayClient.h"

namespace Korvane::Model {
// Only declared here, so code that uses a returned value must include the type's own header.
struct PlayerLevelingResult;
struct PlayerResource;
struct ProgressionResult;
struct PublicPlayerProfile;
} // namespace Korvane::Model

namespace Korvane::Gateway {

class PlayerProfileClient : GatewayClient {
public:
    using GatewayClient::GatewayClient;

    std::shared_ptr<PlayerProfile> GetPlayerProfile() const;
    PlayerLevelingResult LevelUp() const;
    std::shared_ptr<PlayerProfile> SelectName(const std::string& name) const;
    /// Another player's public profile.
    PublicPlayerProfile GetPlayerProfile(const Guid& playerId) const;
    std::vector<PublicPlayerProfile> GetPlayerProfiles(const std::vector<Guid>& playerIds) const;

    // GetPlayerProfile is listed once but covers both overloads: no argument gives the player's
    // own profile, and a Guid gives a public one.
    ASYNC_FORMS(GetPlayerProfile, LevelUp, SelectName, GetPlayerProfiles)
};

class PlayerResourcesClient : GatewayClient {
public:
    using GatewayClient::GatewayClient;

    /// Every balance of the player.
    std::vector<std::shared_ptr<PlayerResource>> GetPlayerResources() const;

    ASYNC_FORMS(GetPlayerResources)
};

/// The player's heroes. Every upgrade costs resources.
class PlayerCombatantsClient : GatewayClient {
public:
    using GatewayClient::GatewayClient;

    std::vector<std::shared_ptr<PlayerCombatant>> GetPlayerCombatants() const;
    ProgressionResult LevelUp(const Guid& combatantId) const;
    ProgressionResult StarUp(const Guid& combatantId) const;
    ProgressionResult Ascend(const Guid& combatantId) const;
    /// Buys a hero that the player doesn't have yet.
    ProgressionResult Unlock(const Guid& characterId) const;

    // The queued call keeps copies of its arguments but only a pointer to the client, so the
    // client must live until the call has run.
    ASYNC_FORMS(GetPlayerCombatants, LevelUp, StarUp, Ascend, Unlock)
};

// Code that holds this as the repository interface can look up a team and its combatants but can't
// change them, because the setters aren't part of the overrides.
class PlayerTeamClient : GatewayClient, public IReadOnlyPlayerTeamRepository {
public:
    using GatewayClient::GatewayClient;

    // Lists the player's teams. It overloads the repository's Get, which needs an id, but doesn't
    // override it.
    std::vector<std::shared_ptr<PlayerTeam>> Get() const;
    std::shared_ptr<PlayerTeam> Get(const Guid& id) const override;
    std::vector<std::shared_ptr<PlayerCombatant>> GetCombatants(const Guid& id) const override;
    std::shared_ptr<PlayerTeam> SetCombatants(const Guid& teamId, const std::vector<Guid>& combatantIds) const;
    std::shared_ptr<PlayerTeam> SetLeader(const Guid& teamId, const Guid& combatantId) const;

    ASYNC_FORMS(Get, GetCombatants, SetCombatants, SetLeader)
};

} // namespace Korvane::Gateway
