#include "tests/client/PlaySession.h"
#include "client/platform/analytics/AnalyticsEventSource.h"
#include "client/services/nodes/MapNodeService.h"
#include "client/services/resources/IResourceFacade.h"
#include "common/http/JsonClient.h"
#include "gateway/clients/DebugClient.h"
#include "model/resources/Loot.h"

namespace Korvane::Client {

CharacterModels PlaySession::Heroes(std::initializer_list<const char*> names) {
    CharacterModels heroes;
    for (const auto* name : names) heroes.push_back(Hero(name));
    return heroes;
}

void PlaySession::Win(const std::string& nodeId) {
    const Gateway::DebugClient gateway(GetService<IHttpClient>());
    const auto loot = Await(gateway.PlayDungeonsAsync(std::vector{nodeId}));
    GetService<IResourceFacade>().UpdateWithResults(loot.AffectedResources, AnalyticsEventSource::LevelComplete);
    Await(GetService<MapNodeService>().ResolveDungeon(nodeId));
}

} // namespace Korvane::Client
