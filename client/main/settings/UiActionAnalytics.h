/*
 * Reports four actions of the player in the interface as analytics events. Callers depend on the
 * abstract class, and the implementation turns each call into one LogEvent on the adapter, with
 * the event's name and an empty payload.
 */
#pragma once
#include "client/platform/analytics/IAnalyticsAdapter.h"

namespace Korvane::Client {

// Has no fields, since the name passed beside it is all that tells the events apart. The empty
// Boost.Describe lists still make it a described type.
struct UiActionEvent {};
BOOST_DESCRIBE_STRUCT(UiActionEvent, (), ())

class IUiActionAnalytics {
public:
    virtual ~IUiActionAnalytics() = default;
    virtual void LogSettingsVisited() = 0;
    virtual void LogDiscordButtonClicked() = 0;
    virtual void LogFacebookButtonClicked() = 0;
    virtual void LogYoutubeButtonClicked() = 0;
};

class UiActionAnalytics : public IUiActionAnalytics {
public:
    explicit UiActionAnalytics(IAnalyticsAdapter& analytics) : _analytics(analytics) {}
    void LogSettingsVisited() override { _analytics.LogEvent("SettingsVisited", UiActionEvent()); }
    void LogDiscordButtonClicked() override { _analytics.LogEvent("DiscordButtonClicked", UiActionEvent()); }
    void LogFacebookButtonClicked() override { _analytics.LogEvent("FacebookButtonClicked", UiActionEvent()); }
    void LogYoutubeButtonClicked() override { _analytics.LogEvent("YoutubeButtonClicked", UiActionEvent()); }

private:
    IAnalyticsAdapter& _analytics;
};

} // namespace Korvane::Client
