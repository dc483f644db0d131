#pragma once
#include "client/services/quests/DailyQuestService.h"
#include <memory>

namespace Korvane::Client {

/// What the quest button and the quest dialog both need to know about the day.
class DailyQuestPresenter : public std::enable_shared_from_this<DailyQuestPresenter> {
public:
    DailyQuestPresenter(DailyQuestService& quests, const IPlayerProfileService& profile)
        : _dailyQuestService(quests), _playerProfileService(profile) {}

    /// Null when the game data has none or disables it. It then counts as neither completed nor claimed.
    std::shared_ptr<const Model::DailyQuest> GetDailyMegaQuest() const;
    std::int64_t GetDailyMegaQuestStatus() const;
    std::int64_t GetDailyQuestsToComplete() const;
    /// Completed and not yet claimed.
    bool IsDailyMegaQuestCompleted() const;
    bool IsDailyMegaQuestAlreadyClaimed() const;
    /// The player's next midnight, in UTC.
    DateTime GetEndTime() const;

protected:
    /// Reads definitions, progress and claims again.
    Task<> LoadDayAsync();
    DailyQuestService& _dailyQuestService;

private:
    const IPlayerProfileService& _playerProfileService;
};

} // namespace Korvane::Client
