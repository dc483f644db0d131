/*
 * Opens the leaderboard: Initialize stores the dialog, resolves the context, sets up the controls
 * from it and then starts the asynchronous read of the board. The steps share the view and the
 * context, so both must be set before InitializeView runs.
 */
#include "client/main/leaderboards/dialogs/LeaderboardPresenter.h"
#include "client/main/leaderboards/dialogs/LeaderboardDialog.h"
#include "client/services/profile/IPlayerProfileService.h"

namespace Korvane::Client {

void LeaderboardPresenter::Initialize(LeaderboardDialog& view) {
    _view = view;
    _context = _contextResolver.Resolve();
    InitializeView();
    LoadLeaderboard();
}

bool LeaderboardPresenter::IsLocalPlayer(const Guid& contestantId) const {
    return contestantId == _playerProfileService.Model().Player().Id;
}

void LeaderboardPresenter::InitializeView() const {
    const bool hasContext = _context.IsEvent || _context.IsRaidBoss;
    _view->EnablePlayerEntryButton(hasContext);
    _view->EnableRewardsButton(hasContext);
    _view->EnableCooldownTimer(_context.EndTime.has_value());
    if (_context.EndTime) _view->InitTimer(*_context.EndTime);
}

Task<> LeaderboardPresenter::LoadLeaderboard() {
    _view->LeaderboardLoadingHandler();
    auto board = co_await _leaderboardService.GetLeaderboardAsync(0, EntryCount);
    // The dialog may be gone by the time the read ends, so it is tested again before use.
    if (!_view) co_return;
    _view->SetLeaderboard(std::move(board));
    _view->LeaderboardLoadedHandler();
}

} // namespace Korvane::Client
