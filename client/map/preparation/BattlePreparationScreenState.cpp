#include "client/map/preparation/BattlePreparationScreenState.h"
#include "client/foundation/state/GlobalStateService.h"
#include "client/map/labyrinth/LabyrinthService.h"
#include "common/container/ServiceLocator.h"

namespace Korvane::Client {

BattlePreparationScreenState BattlePreparationScreenStateFactory::CreateState() const {
    return {.CampaignId = ServiceLocator<LabyrinthService>::Service().CurrentIslandId,
            .DungeonId = ServiceLocator<GlobalStateService>::Service().CurrentDungeonIdState.TryGet()};
}

} // namespace Korvane::Client
