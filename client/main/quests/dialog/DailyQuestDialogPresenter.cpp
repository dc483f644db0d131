/*
 * Fills the dialog with the open quests and one of several mega quest panels, and runs the mega
 * quest's claim. Ordinary claims come back as a signal that reloads the day, whereas the mega
 * claim is awaited here and redraws only its panel. Each wait is followed by a test of the view,
 * as the dialog can close meanwhile.
 */
#include "client/main/quests/dialog/DailyQuestDialogPresenter.h"
#include "client/main/quests/dialog/DailyQuestView.h"
#include "common/errors/Finally.h"
#include "common/tasks/Waits.h"

namespace Korvane::Client {

void DailyQuestDialogPresenter::Initialize(DailyQuestView& view) {
    _view = view;
    _signals->Add<DailyQuestEndDaySignal>([this](const auto&) { ReloadAsync(); });
    _signals->Add<DailyQuestClaimedQuestSignal>([this](const auto&) { ReloadAsync(); });
    _signals->Add<DailyQuestTooltipSignal>([this](const auto& signal) {
        if (_view) _view->SetupTooltip(signal);
    });
    UpdateView();
    // The claim service returns the running task, so this sends no second claim; it turns the
    // button off and updates the panel when that claim ends.
    if (_claims.IsClaiming(DailyQuestService::DailyMegaQuestId)) ClaimDailyMegaQuest(); // begun in an earlier dialog
}

void DailyQuestDialogPresenter::Dispose() {
    _signals.reset();
    _signalBusAdapter.Fire(DailyQuestClosedSignal());
}

Task<> DailyQuestDialogPresenter::ClaimDailyMegaQuest() {
    _view->SetDailyMegaQuestButtonInteractable(false);
    // Turns the button on again after success, refusal or an exception, provided the dialog still
    // exists.
    const Finally done([this] {
        if (_view) _view->SetDailyMegaQuestButtonInteractable(true);
    });
    if (co_await _claims.ClaimAsync(DailyQuestService::DailyMegaQuestId) && _view) UpdateMegaPanel();
}

Task<> DailyQuestDialogPresenter::ReloadAsync() {
    // A failed load doesn't stop the redraw, which then uses what the service still holds.
    co_await TryAwait(LoadDayAsync(), "[DailyQuestDialog] The quests could not be read");
    if (_view) UpdateView();
}

void DailyQuestDialogPresenter::UpdateView() {
    UpdateRows();
    UpdateMegaPanel();
}

void DailyQuestDialogPresenter::UpdateRows() const {
    auto quests = _dailyQuestService.GetAll();
    // The list is a copy, so removing quests from it leaves the service's own list alone.
    std::erase_if(quests, [this](const auto& quest) {
        return quest->Id == DailyQuestService::DailyMegaQuestId || _dailyQuestService.IsDailyQuestClaimed(quest->Id);
    });
    // Once the mega quest is claimed the day is over for the dialog, and even unclaimed quests are
    // no longer listed.
    if (IsDailyMegaQuestAlreadyClaimed()) quests.clear();
    _view->SetNonClaimedQuests(quests);
}

void DailyQuestDialogPresenter::UpdateMegaPanel() const {
    const auto quest = GetDailyMegaQuest();
    if (!quest) return _view->DisableDailyMegaQuestPanels(GetEndTime());
    _view->SetDailyMegaQuest(quest->Name,
                             QuestRewards(quest->Rewards, _lootTableService, &Model::LootTableItem::MaxAmount));
    if (IsDailyMegaQuestAlreadyClaimed())
        _view->EnableDailyMegaQuestCollectedPanel(GetEndTime());
    else if (IsDailyMegaQuestCompleted() && !_dailyQuestService.HasPendingClaimableDailyQuests())
        _view->EnableDailyMegaQuestPanel(GetEndTime());
    else
        _view->EnableDailyQuestPanel(GetEndTime(), GetDailyMegaQuestStatus(), GetDailyQuestsToComplete());
}

} // namespace Korvane::Client
