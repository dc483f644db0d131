/*
 * Passes changes of the dungeon and the wave from the combat model to the view, which turns them
 * into text.
 */
#include "client/combat/hud/overlays/RoomIndicatorView.h"
#include "client/combat/CombatService.h"

namespace Korvane::Client {

void RoomIndicatorPresenter::Initialize(IRoomIndicatorView& view) {
    auto& model = _combatService.CombatModel;
    _dungeonChanged = model.DungeonBlueprint.Changed.Subscribe([&model, &view](auto&, const auto& dungeon) {
        if (!dungeon) return;
        view.SetCurrentRoom(1);
        view.SetNumberOfRooms(model.NumRooms());
    });
    // Wave indices count from 0 and rooms from 1, so wave index 2 shows room 3.
    _waveChanged = model.WaveChanged.Subscribe([&view](int waveIndex) { view.SetCurrentRoom(waveIndex + 1); });
}

void RoomIndicatorView::Construct(std::shared_ptr<RoomIndicatorPresenter> presenter) {
    _presenter = std::move(presenter);
    _presenter->Initialize(*this);
}

} // namespace Korvane::Client
