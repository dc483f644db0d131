#pragma once
#include "client/platform/analytics/IAnalyticsAdapter.h"
#include "common/events/Event.h"

namespace Korvane::Client {
class AnalyticsEventScheduler;

struct SessionEvent {};
BOOST_DESCRIBE_STRUCT(SessionEvent, (), ())

class ISessionAnalytics {
public:
    virtual ~ISessionAnalytics() = default;
    virtual void LogSessionStarted() = 0;
    virtual void LogSessionEnded() = 0;
};

class SessionAnalytics : public ISessionAnalytics {
public:
    explicit SessionAnalytics(IAnalyticsAdapter& analytics) : _analytics(analytics) {}
    void LogSessionStarted() override { _analytics.LogEvent("SessionStarted", SessionEvent()); }
    void LogSessionEnded() override { _analytics.LogEvent("SessionEnded", SessionEvent()); }

private:
    IAnalyticsAdapter& _analytics;
};

/// Logs session events when the app is paused, resumed or quit.
class SessionAnalyticsController {
public:
    SessionAnalyticsController(ISessionAnalytics& sessionAnalytics, AnalyticsEventScheduler& scheduler);

private:
    Subscription _paused, _resumed, _quit;
};

} // namespace Korvane::Client
