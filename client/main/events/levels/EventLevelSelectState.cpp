#include "client/main/events/levels/EventLevelSelectState.h"
#include "client/map/labyrinth/LabyrinthService.h"
#include "common/container/ServiceLocator.h"

namespace Korvane::Client {

EventLevelSelectState EventLevelSelectStateFactory::CreateState() const {
    if (ServiceLocator<LabyrinthService>::Service().CurrentIslandId.Value().empty()) return {};
    return {.IslandId = _defaultState.CampaignId};
}

EventIslandSelectScreenState EventIslandSelectScreenStateFactory::CreateState() const {
    return {.IslandId = ServiceLocator<LabyrinthService>::Service().CurrentIslandId.Value()};
}

} // namespace Korvane::Client
