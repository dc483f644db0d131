/*
 * Maps the player's profile, balances, heroes and teams to gateway requests. Each method makes one
 * request and returns the parsed reply, keeping nothing locally, so callers must take the new
 * state from the result. The verb doesn't show whether a call changes something: the upgrades are
 * GET requests, and the bulk profile lookup is a POST.
 */
#include "gateway/clients/PlayerClients.h"
#include "common/http/JsonClient.h"
#include "gateway/clients/Uri.h"
#include "model/heroes/Combatant.h"
#include "model/player/PlayerProfile.h"

namespace Korvane::Gateway {

std::shared_ptr<PlayerProfile> PlayerProfileClient::GetPlayerProfile() const {
    return _http.Get<std::shared_ptr<PlayerProfile>>("player/profile");
}
PlayerLevelingResult PlayerProfileClient::LevelUp() const {
    return _http.Get<PlayerLevelingResult>("player/profile/levelup");
}
std::shared_ptr<PlayerProfile> PlayerProfileClient::SelectName(const std::string& name) const {
    // The name goes in the body, so its characters can't alter the path.
    return _http.Post<std::shared_ptr<PlayerProfile>>("player/profile/name", name);
}
// Unlike the overload without an id, this returns the public type, so the two replies aren't
// interchangeable.
PublicPlayerProfile PlayerProfileClient::GetPlayerProfile(const Guid& playerId) const {
    return _http.Get<PublicPlayerProfile>(Uri("player/profile/{}", playerId));
}
// Looks up many players in one request. The ids go in the body, which keeps the address short
// however many there are.
std::vector<PublicPlayerProfile> PlayerProfileClient::GetPlayerProfiles(const std::vector<Guid>& playerIds) const {
    return _http.Post<std::vector<PublicPlayerProfile>>("player/profiles", playerIds);
}

std::vector<std::shared_ptr<PlayerResource>> PlayerResourcesClient::GetPlayerResources() const {
    return _http.Get<std::vector<std::shared_ptr<PlayerResource>>>("player/resources");
}

std::vector<std::shared_ptr<PlayerCombatant>> PlayerCombatantsClient::GetPlayerCombatants() const {
    return _http.Get<std::vector<std::shared_ptr<PlayerCombatant>>>("player/combatants");
}
// This GET spends resources, so calling it again asks for a further level rather than repeating a
// read.
ProgressionResult PlayerCombatantsClient::LevelUp(const Guid& combatantId) const {
    return _http.Get<ProgressionResult>(Uri("player/combatants/{}/levelup", combatantId));
}
ProgressionResult PlayerCombatantsClient::StarUp(const Guid& combatantId) const {
    return _http.Get<ProgressionResult>(Uri("player/combatants/{}/starup", combatantId));
}
ProgressionResult PlayerCombatantsClient::Ascend(const Guid& combatantId) const {
    return _http.Get<ProgressionResult>(Uri("player/combatants/{}/ascend", combatantId));
}
// Takes a character id, not a combatant id as the upgrades do, because the player has no combatant
// of this hero yet. The path therefore starts at "characters".
ProgressionResult PlayerCombatantsClient::Unlock(const Guid& characterId) const {
    return _http.Get<ProgressionResult>(Uri("characters/{}/unlock", characterId));
}

std::vector<std::shared_ptr<PlayerTeam>> PlayerTeamClient::Get() const {
    return _http.Get<std::vector<std::shared_ptr<PlayerTeam>>>("player/teams");
}
std::shared_ptr<PlayerTeam> PlayerTeamClient::Get(const Guid& id) const {
    return _http.Get<std::shared_ptr<PlayerTeam>>(Uri("player/teams/{}", id));
}
// Shares its path with SetCombatants. GET reads the members and POST sets them.
std::vector<std::shared_ptr<PlayerCombatant>> PlayerTeamClient::GetCombatants(const Guid& id) const {
    return _http.Get<std::vector<std::shared_ptr<PlayerCombatant>>>(Uri("player/teams/{}/combatants", id));
}
std::shared_ptr<PlayerTeam> PlayerTeamClient::SetCombatants(const Guid& teamId,
                                                            const std::vector<Guid>& combatantIds) const {
    return _http.Post<std::shared_ptr<PlayerTeam>>(Uri("player/teams/{}/combatants", teamId), combatantIds);
}
// Both ids are Guids, so swapping them would still compile. The team comes first, in the
// parameters and in the path.
std::shared_ptr<PlayerTeam> PlayerTeamClient::SetLeader(const Guid& teamId, const Guid& combatantId) const {
    return _http.Post<std::shared_ptr<PlayerTeam>>(Uri("player/teams/{}/leader/{}", teamId, combatantId));
}

} // namespace Korvane::Gateway
