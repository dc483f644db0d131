/*
 * Sends the debugging operations to the gateway's "debug" paths. Creating and updating a resource
 * share one path and body type, so only the verb, POST or PUT, tells them apart.
 */
#include "gateway/clients/DebugClient.h"
#include "common/http/JsonClient.h"
#include "model/resources/Loot.h"

namespace Korvane::Gateway {

// The reply is read as a string and dropped.
void DebugClient::DeletePlayer() const { _http.Delete<std::string>("debug/player"); }
std::shared_ptr<PlayerResource> DebugClient::CreateResource(const PlayerResource& resource) const {
    return _http.Post<std::shared_ptr<PlayerResource>>("debug/player/resource", resource);
}
std::shared_ptr<PlayerResource> DebugClient::UpdateResource(const PlayerResource& resource) const {
    return _http.Put<std::shared_ptr<PlayerResource>>("debug/player/resource", resource);
}
LootResults DebugClient::PlayDungeons(const std::vector<std::string>& dungeonIds) const {
    return _http.Post<LootResults>("debug/dungeon/play", dungeonIds);
}

} // namespace Korvane::Gateway
