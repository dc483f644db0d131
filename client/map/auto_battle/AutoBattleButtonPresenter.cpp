/*
 * Decides whether the auto battle button can be pressed and whether it shows its maxed out state.
 * Setup refreshes the view at once from the counts at hand, and again when the update for the new
 * day is done. A click takes the same path: run the command, then refresh.
 */
#include "client/map/auto_battle/AutoBattleButtonPresenter.h"
#include "client/foundation/state/GlobalStateService.h"
#include "client/map/auto_battle/AutoBattleCommands.h"
#include "client/map/daily_limit/DailyLimitResetCostProvider.h"
#include "client/services/nodes/MapNodeService.h"

namespace Korvane::Client {

void AutoBattleButtonViewRefresher::Refresh(IAutoBattleButtonView& view, const std::string& dungeonNodeId) const {
    // Asked once and used for both calls, so the button is never enabled while the maxed out
    // content shows.
    const bool isMaxedOut = _resetCostProvider.HasDoneMaximumResets(dungeonNodeId);
    view.SetBattlesMaxedOut(isMaxedOut);
    view.SetButtonEnabled(_mapNodeService.CanAutoLoot(dungeonNodeId) && !isMaxedOut);
}

void AutoBattleButtonPresenter::Setup(Ref<IAutoBattleButtonView> view) {
    _view = std::move(view);
    _dungeonNodeId = _globalStateService.CurrentDungeonIdState.TryGet();
    _refresher.Refresh(*_view, _dungeonNodeId);
    RefreshAfter(_mapNodeService.UpdateCountsOfNewDayAsync());
}

void AutoBattleButtonPresenter::OnClicked() { RefreshAfter(_command->ExecuteAsync(_dungeonNodeId)); }

Task<> AutoBattleButtonPresenter::RefreshAfter(Task<> task) {
    co_await task;
    if (_view) _refresher.Refresh(*_view, _dungeonNodeId);
}

} // namespace Korvane::Client
