/*
 * Keeps the chosen number of battles within today's limits and the dialog's slider, total cost and
 * button in step with it. Each change of the number goes through SetNumBattles. After the battles
 * the limit and the number are worked out again if the dialog still exists.
 */
#include "client/map/auto_battle/MultiAutoBattleDialogPresenter.h"
#include "client/foundation/state/GlobalStateService.h"
#include "client/map/auto_battle/AutoBattleCommands.h"
#include "client/map/auto_battle/DungeonCostProvider.h"
#include "client/map/daily_limit/DailyLimitCalculators.h"
#include "common/tasks/Waits.h"

namespace Korvane::Client {

void MultiAutoBattleDialogPresenter::Setup(Ref<IMultiAutoBattleDialogView> view) {
    _view = std::move(view);
    _dungeonId = _globalStateService.CurrentDungeonIdState.TryGet();
    _view->SetupCost(_costProvider.GetResource(_dungeonId));
    // Both limits are sent before the current number, because the view compares that number with
    // them.
    _view->SetMinNumBattles(MinNumBattles);
    UpdateMaxNumBattles();
    SetNumBattles(_maxNumBattles);
}

void MultiAutoBattleDialogPresenter::UpdateMaxNumBattles() {
    _maxNumBattles = _dailyBattlesLimitCalculator.Calculate(_dungeonId);
    _view->SetMaxNumBattles(_maxNumBattles);
    _view->SetAutoBattleButtonEnabled(_maxNumBattles >= MinNumBattles);
}

void MultiAutoBattleDialogPresenter::SetNumBattles(int numBattles) {
    // The maximum is applied last, so it wins when it is below the minimum: with a maximum of 0, a
    // request for 3 gives min(0, max(1, 3)) = 0. With a maximum of 5, 9 becomes 5 and 0 becomes 1.
    _currentNumBattles = std::min(_maxNumBattles, std::max(MinNumBattles, numBattles));
    _view->SetCurrentNumBattles(_currentNumBattles);
    _view->SetTotalCost(_costProvider.CalculateAmount(_dungeonId, _currentNumBattles));
}

Task<> MultiAutoBattleDialogPresenter::OnAutoBattleButtonClicked() {
    _view->SetAutoBattleButtonEnabled(false);
    co_await TryAwait(_autoBattleCommand->ExecuteAsync(_dungeonId, _currentNumBattles),
                      "[MultiAutoBattleDialog] The automatic battles");
    // The command closes the dialogs on its way, so the view may be gone by now.
    if (!_view) co_return;
    UpdateMaxNumBattles(); // the command may have failed after the battles were paid
    // Fits the old choice to the new maximum: 5 chosen with 2 left becomes 2.
    SetNumBattles(_currentNumBattles);
}

} // namespace Korvane::Client
