/*
 * Copies a quest into its row, picks the row's state from the quest service and runs the claim.
 * Initialize sets the view and the quest that the other methods rely on, so it has to run first.
 */
#include "client/main/quests/dialog/QuestPresenter.h"
#include "client/main/quests/DailyQuestAnalytics.h"
#include "client/main/quests/dialog/QuestView.h"
#include "common/errors/Finally.h"

namespace Korvane::Client {

void QuestPresenter::Initialize(QuestView& view, std::shared_ptr<const Model::DailyQuest> quest) {
    _view = view;
    _quest = std::move(quest);
    view.SetTitle(_quest->Name);
    view.SetPicture(_quest->Id);
    view.SetDescription(_quest->Description);
    SetStatus();
    // The game data gives what always comes its amount as the drop value.
    view.SetRewards(QuestRewards(_quest->Rewards, _lootTableService, &Model::LootTableItem::DropValue));
    if (_claims.IsClaiming(_quest->Id)) ClaimReward(); // begun by a row that has been rebuilt since
}

void QuestPresenter::SetStatus() {
    const auto& id = _quest->Id;
    // A claimed quest leaves the row in the state that QuestView::Initialize gave it, and nothing
    // is logged.
    if (_dailyQuestService.IsDailyQuestClaimed(id)) return;
    if (!_dailyQuestService.IsClaimable(id))
        return _view->SetNotCompletedQuest(_dailyQuestService.GetDailyQuestStatus(id), _quest->TimesToComplete);
    _view->SetCompletedQuest();
    _analytics.LogQuestCompleted(id);
    if (IsDailyMegaQuestCompleted()) _analytics.LogAllQuestsCompleted(DailyQuestService::DailyMegaQuestId);
}

Task<> QuestPresenter::ClaimReward() {
    _view->SetCollectButtonInteractable(false);
    // Runs however the claim ends, also by an exception. The row may have been destroyed during
    // the wait, hence the test.
    const Finally done([this] {
        if (_view) _view->SetCollectButtonInteractable(true);
    });
    // After a claim that returns false the row stays, and its button works again for another try.
    if (co_await _claims.ClaimAsync(_quest->Id) && _view) _view->DisableQuest();
}

} // namespace Korvane::Client
