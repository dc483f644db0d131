/*
 * Displays the rows, footer and rewards button as the presenter directs. The dialog prepares a
 * pool of rows and hands itself to the presenter, and rows are later drawn from that pool, one in
 * each frame.
 */
#include "client/main/leaderboards/dialogs/LeaderboardDialog.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/screens/UiId.h"
#include "client/main/leaderboards/dialogs/LeaderboardRewardsDialog.h"

namespace Korvane::Client {

void LeaderboardDialog::Construct(std::shared_ptr<LeaderboardPresenter> presenter,
                                  const GameObjectPoolFactory<LeaderboardPlayerEntry>& poolFactory) {
    _presenter = std::move(presenter);
    _entryPool = poolFactory.Create(*_playerLeaderboardEntryTemplate);
}

void LeaderboardDialog::InitializeInternal() {
    // Filling the pool before the presenter receives the dialog means that rows are ready whenever
    // it delivers a leaderboard.
    _entryPool->Fill(LeaderboardPresenter::EntryCount);
    _presenter->Initialize(*this);
    RegisterCloseButton(*_closeLeaderboardButton);
    Listen(_rewardsButton->Clicked, [this] { OpenRewardsDialog(); });
}

void LeaderboardDialog::EnableRewardsButton(bool enable) {
    _rewardsButton->object().SetActive(enable);
    _footer->SetActive(enable);
}

// Owns its copy of the leaderboard, because the loop is suspended after each row and outlives the
// call that started it.
Routine LeaderboardDialog::InstantiateLeaderboardEntries(CompositeLeaderboard leaderboard) {
    for (const auto& entry : leaderboard) {
        _entryPool->GetItem(_content).Initialize(entry, "", _entryButtonEnabled, *_presenter);
        co_await NextFrame();
    }
}

void LeaderboardDialog::OpenRewardsDialog() const {
    uiService().CreateAndShow<LeaderboardRewardsDialog>(UiId::LeaderboardRewardDialog).Init();
}

} // namespace Korvane::Client
