#include "client/services/islands/IslandService.h"
#include "client/services/profile/IPlayerProfileService.h"
#include "common/checks/Checks.h"
#include "common/lists/Lists.h"
#include "gateway/ApiGatewayClient.h"
#include "gateway/BlueprintClients.h"

namespace Korvane::Client {

Task<> IslandService::UpdateAllIslandsAsync() {
    _islands = co_await RunOnWorker([this] { return _gateway.Blueprints().IslandRepository->GetAll(); });
}

std::shared_ptr<const Island> IslandService::Get(const std::string& id) const {
    if (auto island = FindOrNull(_islands, id, &Island::Id)) return island;
    throw InvalidOperationException("There is no island \"" + id + "\".");
}

Islands IslandService::GetAll(IslandType type) const {
    Islands islands;
    std::ranges::copy_if(_islands, std::back_inserter(islands),
                         [&](const auto& island) { return island->Type == type; });
    return islands;
}

std::vector<std::string> IslandService::GetRequirementsErrors(const Island& island) const {
    return _requirements.Verify(island.UnlockRequirement, _profile.Model().Player().Id);
}

UnlockDetails IslandService::GetUnlockDetails(const Island& island) const {
    return _requirements.GetUnlockDetails(VerifyNotNull(island.UnlockRequirement, "requirement"),
                                          _profile.Model().Player().Id);
}

} // namespace Korvane::Client
