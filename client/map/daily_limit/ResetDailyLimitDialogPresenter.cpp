/*
 * Drives the dialog that sells a reset of a node's daily plays. `Setup` comes first: it stores the
 * view, the node and the date that the other methods rely on. From then on ticks update the time
 * and watch for a new day, while a click runs the command with the price last shown. Both paths
 * close the dialog if the node has plays again.
 */
#include "client/map/daily_limit/ResetDailyLimitDialogPresenter.h"
#include "client/foundation/state/GlobalStateService.h"
#include "client/foundation/text/Presentation.h"
#include "client/foundation/time/IDateTimeService.h"
#include "client/map/daily_limit/DailyLimitResetCostProvider.h"
#include "client/map/daily_limit/ResetDailyLimitCommand.h"
#include "client/services/nodes/MapNodeService.h"
#include "client/services/time/ITimekeeperAdapter.h"

namespace Korvane::Client {

ResetDailyLimitDialogPresenter::ResetDailyLimitDialogPresenter(ITimekeeperAdapter& clocks,
                                                               DailyLimitResetCostProvider& costProvider,
                                                               IDateTimeService& dateTimeService,
                                                               GlobalStateService& globalStateService,
                                                               MapNodeService& mapNodeService,
                                                               std::shared_ptr<ResetDailyLimitCommand> command)
    : _clocks(clocks), _costProvider(costProvider), _dateTimeService(dateTimeService),
      _globalStateService(globalStateService), _mapNodeService(mapNodeService),
      _resetDailyLimitCommand(std::move(command)) {}

void ResetDailyLimitDialogPresenter::Setup(Ref<IResetDailyLimitDialogView> view) {
    _view = std::move(view);
    _dungeonNodeId = _globalStateService.CurrentDungeonIdState.TryGet();
    _day = _dateTimeService.CurrentUtcTime().Date();
    SetTimeRemaining();
    RefreshCost();
}

void ResetDailyLimitDialogPresenter::SetTimeRemaining() const {
    _view->SetTimeRemainingUntilReset(
        ToPresentation(_dateTimeService.CalculateTimeUntilDailyReset(), {TimeUnit::Hour, TimeUnit::Minute}));
}

// `_cost` is kept so that a click can pass on the price that is on the screen. Without a price the
// view's cost isn't touched, as the offer is hidden.
void ResetDailyLimitDialogPresenter::RefreshCost() {
    _cost = _costProvider.Get(_dungeonNodeId);
    if (_cost) _view->SetCost(_costProvider.GetCostResource(), *_cost);
    _view->ShowOffer(_cost.has_value());
    _view->SetResetButtonEnabled(_cost.has_value());
}

void ResetDailyLimitDialogPresenter::OnUpdateTick() {
    _refreshTimer += _clocks.GetDefaultClock().deltaTime;
    if (_refreshTimer >= TimeRemainingRefreshInterval) SetTimeRemaining();
    // The exchange stores today's date and returns the one before, so each change of date calls
    // `OnNewDay` once.
    if (const auto day = _dateTimeService.CurrentUtcTime().Date(); std::exchange(_day, day) != day) OnNewDay();
}

Task<> ResetDailyLimitDialogPresenter::OnNewDay() {
    co_await _mapNodeService.UpdateCountsOfNewDayAsync();
    // The dialog may have gone during the wait.
    if (_view && _mapNodeService.Get(_dungeonNodeId)->HasPlaysLeft()) _view->CloseDialog();
}

Task<> ResetDailyLimitDialogPresenter::OnResetButtonClicked() {
    // Off before the wait; afterwards `RefreshCost` turns it on again if there is still a price.
    _view->SetResetButtonEnabled(false);
    bool hasPlays = false;
    try {
        hasPlays = co_await _resetDailyLimitCommand->ExecuteAsync(_dungeonNodeId, _cost.value());
    } catch (...) {
        LogFailure("[ResetDailyLimitDialog] The reset", std::current_exception());
    }
    if (!_view) co_return;
    // A failure counts as no plays: the price is read again, as it may have changed.
    if (hasPlays)
        _view->CloseDialog();
    else
        RefreshCost();
}

} // namespace Korvane::Client
