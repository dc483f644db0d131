/*
 * Builds the level selection's state from a copy of the defaults, over which the current chapter
 * and dungeon are laid when their ids are not empty.
 */
#include "client/main/scene/MainSceneStates.h"
#include "client/foundation/state/GlobalStateService.h"
#include "client/map/labyrinth/LabyrinthService.h"
#include "common/container/ServiceLocator.h"

namespace Korvane::Client {

LevelSelectState LevelSelectStateFactory::CreateState() const {
    const auto& globalState = ServiceLocator<GlobalStateService>::Service();
    auto state = _defaultState;
    // Without this a default campaign would stay in the state even where no island is current.
    if (ServiceLocator<LabyrinthService>::Service().CurrentIslandId.Value().empty()) state.CampaignId.clear();
    if (auto id = globalState.CurrentChapterIdState.Get(); !id.empty()) state.ChapterId = std::move(id);
    if (auto id = globalState.CurrentDungeonIdState.Get(); !id.empty()) state.CurrentDungeonId = std::move(id);
    return state;
}

} // namespace Korvane::Client
