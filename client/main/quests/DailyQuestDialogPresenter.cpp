/*
 * Turns the day's quests into rows and a mega quest panel for the dialog. The first fill uses what
 * the quest service already holds; the end of the day and a claimed quest then load the day again
 * before the next fill. Tooltip signals go straight to the view. Disposing ends the subscriptions
 * first and then announces that the dialog has closed.
 */
#include "client/main/quests/DailyQuestDialogPresenter.h"
#include "client/heroes/loot/LootTableService.h"
#include "client/main/quests/DailyQuestAnalytics.h"
#include "client/main/quests/DailyQuestView.h"

namespace Korvane::Client {

void DailyQuestDialogPresenter::Initialize(DailyQuestView& view) {
    _view = view;
    _signals->Add<DailyQuestEndDaySignal>([this](const auto&) { ReloadAsync(); });
    _signals->Add<DailyQuestClaimedQuestSignal>([this](const auto&) { ReloadAsync(); });
    _signals->Add<DailyQuestTooltipSignal>([this](const auto& signal) {
        if (_view) _view->SetupTooltip(signal);
    });
    UpdateView();
}

void DailyQuestDialogPresenter::Dispose() {
    _signals.reset();
    _signalBusAdapter.Fire(DailyQuestClosedSignal());
}

Task<> DailyQuestDialogPresenter::ReloadAsync() {
    co_await LoadDayAsync();
    // The dialog may have gone away during the load, so the view is tested again here.
    if (_view) UpdateView();
}

void DailyQuestDialogPresenter::UpdateView() {
    _view->InitTimer(GetEndTime());
    UpdateRows();
    UpdateMegaPanel();
}

void DailyQuestDialogPresenter::UpdateRows() {
    std::vector<QuestViewData> rows;
    for (const auto& quest : _dailyQuestService.GetAll()) {
        const auto& id = quest->Id;
        if (id == DailyQuestService::DailyMegaQuestId || _dailyQuestService.IsDailyQuestClaimed(id)) continue;
        rows.push_back({quest, _dailyQuestService.GetDailyQuestStatus(id), _dailyQuestService.IsClaimable(id),
                        GetRewards(*quest)});
        // Only claimable rows go on to the analytics below; a quest still in progress is listed
        // but not logged.
        if (!rows.back().IsClaimable) continue;
        _analytics.LogQuestCompleted(id);
        if (IsDailyMegaQuestCompleted()) _analytics.LogAllQuestsCompleted(DailyQuestService::DailyMegaQuestId);
    }
    _view->SetNonClaimedQuests(rows);
}

void DailyQuestDialogPresenter::UpdateMegaPanel() {
    const auto quest = GetDailyMegaQuest();
    if (!quest) return _view->HideDailyMegaQuest();
    // The mega quest can't be collected while another quest's reward is still waiting, even if its
    // own goal is reached.
    const bool isClaimable = IsDailyMegaQuestCompleted() && !_dailyQuestService.HasPendingClaimableDailyQuests();
    _view->ShowDailyMegaQuest({quest, GetDailyMegaQuestStatus(), isClaimable, GetRewards(*quest)},
                              IsDailyMegaQuestAlreadyClaimed());
}

/// The mega quest lists experience, currency, loot; the others list them the other way round.
std::vector<Model::ResourceQuantity> DailyQuestDialogPresenter::GetRewards(const Model::DailyQuest& quest) const {
    std::vector<Model::ResourceQuantity> rewards;
    // A quest whose loot table isn't found simply lists no loot. Items are listed with their
    // highest amount.
    if (const auto table = _lootTableService.Get(quest.Rewards.LootTableId))
        for (const auto& item : table->Items) rewards.push_back({item.ResourceId, item.MaxAmount});
    const auto add = [&](const char* resourceId, int amount) {
        const bool isMega = quest.Id == DailyQuestService::DailyMegaQuestId;
        // Currency is added before experience, and the insertion point sets the order. With loot
        // A, the mega quest goes from A to currency, A and then experience, currency, A; another
        // quest ends as A, currency, experience. Amounts of zero or less are left out.
        if (amount > 0)
            rewards.insert(isMega ? rewards.begin() : rewards.end(), Model::ResourceQuantity{resourceId, amount});
    };
    add("currency_soft", quest.Rewards.SoftCurrencyAmount);
    add("collectable_player_xp", quest.Rewards.PlayerExperience);
    return rewards;
}

} // namespace Korvane::Client
