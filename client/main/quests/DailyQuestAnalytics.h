/*
 * Defines the daily quest event and a logger whose public methods differ only in the event's name
 * and share one private method that builds the event.
 */
#pragma once
#include "common/json/Describe.h"
#include <string>

namespace Korvane::Client {
class IAnalyticsAdapter;

// A fresh event starts as None; Log sets DailyQuest.
enum class QuestCategoryAnalyticsType { None, DailyQuest };
DESCRIBE_ENUM(QuestCategoryAnalyticsType, None, DailyQuest)

struct DailyQuestEvent {
    std::string Id;
    QuestCategoryAnalyticsType Category{};
};
// Code that walks the description sees only the fields listed here, so a new field must be added
// too.
BOOST_DESCRIBE_STRUCT(DailyQuestEvent, (), (Id, Category))

/// Logs completed and claimed quests. Each method throws an ArgumentException without an id.
class DailyQuestAnalytics {
public:
    explicit DailyQuestAnalytics(IAnalyticsAdapter& analytics) : _analytics(analytics) {}

    void LogQuestCompleted(const std::string& id) { Log("QuestCompleted", id); }
    void LogAllQuestsCompleted(const std::string& id) { Log("AllQuestsCompleted", id); }
    void LogQuestClaimed(const std::string& id) { Log("QuestClaimed", id); }
    void LogAllQuestsClaimed(const std::string& id) { Log("AllQuestsClaimed", id); }

private:
    void Log(const char* name, const std::string& id);
    // Held by reference, so the adapter must outlive the logger.
    IAnalyticsAdapter& _analytics;
};

} // namespace Korvane::Client
