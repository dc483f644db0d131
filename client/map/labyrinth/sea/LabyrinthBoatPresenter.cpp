/*
 * Loads an island's layout, then has the view either sail its trip or jump to the end. The load is
 * asynchronous, so the view is checked again afterwards, and the island is recorded last.
 */
#include "client/map/labyrinth/sea/LabyrinthBoatPresenter.h"
#include "client/map/labyrinth/layout/LabyrinthLoader.h"
#include "client/map/labyrinth/sea/LabyrinthBoatView.h"
#include "client/services/islands/IslandService.h"

namespace Korvane::Client {

void LabyrinthBoatPresenter::Initialize(LabyrinthBoatView& view) {
    _view = view;
    ForceBoatToFinalPositionAsync(_labyrinthService.IsOnIsland() ? _labyrinthService.CurrentIslandId.Value()
                                                                 : _labyrinthService.GetExhibitionIslandId());
    _islandChanges = _labyrinthService.CurrentIslandId.Changed.Subscribe([this](auto&, auto& current) {
        if (current != _currentIslandId && !_labyrinthService.IsUnlockIslandAnimation) MoveToIslandAsync(current);
    });
}

// The id is taken by value, since the coroutine can outlive the caller's string. An empty id
// leaves `_currentIslandId` alone, so leaving for the map and returning to the same island starts
// no new trip.
Task<> LabyrinthBoatPresenter::SendBoat(std::string islandId, bool animate) {
    if (islandId.empty()) co_return;
    const auto layout = co_await _labyrinthLoader.LoadLabyrinthNodes<LabyrinthMapNodesConfiguration>(
        islandId, _islandService.Get(islandId)->AssetsId);
    if (!_view) co_return;
    if (animate)
        _view->Move(*layout, islandId);
    else
        _view->ForceBoatToFinalPosition(*layout, islandId);
    _currentIslandId = islandId;
}

} // namespace Korvane::Client
