/*
 * Sends a daily quest event to analytics, checking the id first so that a call without one logs
 * nothing.
 */
#include "client/main/quests/DailyQuestAnalytics.h"
#include "client/platform/analytics/IAnalyticsAdapter.h"
#include "common/checks/Checks.h"

namespace Korvane::Client {

void DailyQuestAnalytics::Log(const char* name, const std::string& id) {
    _analytics.LogEvent(name, DailyQuestEvent{VerifyNotEmpty(id, "id"), QuestCategoryAnalyticsType::DailyQuest});
}

} // namespace Korvane::Client
