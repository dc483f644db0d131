#include "client/map/labyrinth/LabyrinthPresenter.h"
#include "client/map/labyrinth/LabyrinthView.h"
#include "client/services/dungeons/DungeonService.h"
#include "client/services/nodes/MapNodeService.h"

namespace Korvane::Client {

void LabyrinthPresenter::Initialize(LabyrinthView& view) {
    View = view;
    view.SetIslandsToUnlock(_labyrinthService.FindUnlockedIslands());
}

Task<> LabyrinthPresenter::LoadAsync() {
    _dungeons.ValidateRequirements(_teams);
    co_await _mapNodes.UpdateCountsOfNewDayAsync();
    co_await LoadIsland(MainLabyrinthId, MainLabyrinthId, false);
    if (!HasView()) co_return;
    View->SetLabyrinthIslandContent(*_labyrinthService.TryGetLoadedIslandContent(MainLabyrinthId));
    co_await LoadLabyrinthNodesAsync(MainLabyrinthPins, MainLabyrinthId);
}

} // namespace Korvane::Client
