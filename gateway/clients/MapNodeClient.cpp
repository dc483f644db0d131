/*
 * Sends the player's map actions to the gateway and reads back progress. Unlocking, looting and
 * resetting are POST requests without a body, as the address already names the target. The
 * counters are GET requests, for one node or for all in a single call.
 */
#include "gateway/clients/MapNodeClient.h"
#include "common/http/JsonClient.h"
#include "gateway/clients/Uri.h"
#include "model/map/Island.h"
#include "model/resources/Loot.h"

namespace Korvane::Gateway {

std::vector<std::shared_ptr<PlayerResource>> MapNodeClient::UnlockGate(const Guid& gateId) const {
    return _http.Post<std::vector<std::shared_ptr<PlayerResource>>>(Uri("node/gate/{}/unlock", gateId));
}
LootResults MapNodeClient::LootChest(const Guid& chestId) const {
    return _http.Post<LootResults>(Uri("node/chest/{}/loot", chestId));
}
std::vector<std::shared_ptr<MapNodeResolved>> MapNodeClient::GetAllResolved() const {
    return _http.Get<std::vector<std::shared_ptr<MapNodeResolved>>>("node/resolved");
}

int MapNodeClient::GetDailyCount(const std::string& nodeId) const {
    return _http.Get<int>(Uri("node/{}/daily/count", nodeId));
}
// One request replaces a GetDailyCount call per node. The map is keyed by node id.
OrderedMap<std::string, int> MapNodeClient::GetAllDailyCounts() const {
    return _http.Get<OrderedMap<std::string, int>>("node/daily/counts");
}
std::shared_ptr<PlayerResource> MapNodeClient::ResetDailyLimit(const std::string& nodeId) const {
    return _http.Post<std::shared_ptr<PlayerResource>>(Uri("node/{}/daily/reset", nodeId));
}
// Counts resets, not plays: "node/n1/daily/reset/count" here, against "node/n1/daily/count" in
// GetDailyCount.
int MapNodeClient::GetDailyResetCount(const std::string& nodeId) const {
    return _http.Get<int>(Uri("node/{}/daily/reset/count", nodeId));
}
OrderedMap<std::string, int> MapNodeClient::GetAllDailyResetCounts() const {
    return _http.Get<OrderedMap<std::string, int>>("node/daily/reset/counts");
}

} // namespace Korvane::Gateway
