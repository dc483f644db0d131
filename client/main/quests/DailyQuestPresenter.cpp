/*
 * Answers questions about the mega quest and the day from what the quest service holds at the
 * moment of the call. Nothing is cached here, so results change as soon as the service has loaded
 * new data. Only the load at the end fetches anything.
 */
#include "client/main/quests/DailyQuestPresenter.h"
#include "client/services/profile/IPlayerProfileService.h"

namespace Korvane::Client {

std::shared_ptr<const Model::DailyQuest> DailyQuestPresenter::GetDailyMegaQuest() const {
    for (const auto& quest : _dailyQuestService.GetAll())
        if (quest->Id == DailyQuestService::DailyMegaQuestId) return quest;
    return nullptr;
}

std::int64_t DailyQuestPresenter::GetDailyMegaQuestStatus() const {
    return _dailyQuestService.GetDailyQuestStatus(DailyQuestService::DailyMegaQuestId);
}

std::int64_t DailyQuestPresenter::GetDailyQuestsToComplete() const {
    const auto quest = GetDailyMegaQuest();
    // Without a mega quest the goal is 0, which a progress bar would show as full; the quest
    // button therefore hides its bar in that case.
    return quest ? quest->TimesToComplete : 0;
}

bool DailyQuestPresenter::IsDailyMegaQuestCompleted() const {
    return GetDailyMegaQuest() && _dailyQuestService.IsClaimable(DailyQuestService::DailyMegaQuestId);
}

bool DailyQuestPresenter::IsDailyMegaQuestAlreadyClaimed() const {
    return GetDailyMegaQuest() && _dailyQuestService.IsDailyQuestClaimed(DailyQuestService::DailyMegaQuestId);
}

DateTime DailyQuestPresenter::GetEndTime() const { return _playerProfileService.EndOfDay(); }

// The loads run one after another, so if one throws, the later ones aren't started.
Task<> DailyQuestPresenter::LoadDayAsync() {
    co_await _dailyQuestService.LoadAllDailyQuestAsync();
    co_await _dailyQuestService.LoadDailyQuestStatusAsync();
    co_await _dailyQuestService.LoadDailyQuestClaimedAsync();
}

} // namespace Korvane::Client
