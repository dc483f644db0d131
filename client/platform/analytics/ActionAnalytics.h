/*
 * Gives the game small typed loggers that turn each call into one analytics event. Each logger
 * keeps only a reference to the shared IAnalyticsAdapter, which must outlive it, and passes
 * LogEvent an explicit name. SessionAnalyticsController sits on top and calls ISessionAnalytics
 * when the app is paused, resumed or quit.
 */
#pragma once
#include "client/platform/analytics/Events.h"
#include "client/platform/analytics/IAnalyticsAdapter.h"
#include "common/events/Event.h"

namespace Korvane::Client {
class AnalyticsEventScheduler;
struct IProduct;

class SessionAnalytics : public ISessionAnalytics {
public:
    explicit SessionAnalytics(IAnalyticsAdapter& analytics) : _analytics(analytics) {}
    // SessionEvent has no fields, so the name alone tells a start from an end; the type's name
    // would make both "session".
    void LogSessionStarted() override { _analytics.LogEvent("SessionStarted", SessionEvent()); }
    void LogSessionEnded() override { _analytics.LogEvent("SessionEnded", SessionEvent()); }

private:
    IAnalyticsAdapter& _analytics;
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

class ShopAnalytics {
public:
    explicit ShopAnalytics(IAnalyticsAdapter& analytics) : _analytics(analytics) {}
    void LogOfferPromotionAction(const IProduct& product, OfferPromotionAction action);

private:
    IAnalyticsAdapter& _analytics;
};

/// Reports when the player leaves the app and comes back.
class SessionAnalyticsController {
public:
    // The constructor only subscribes and makes no log call itself; a session start is logged on
    // Resumed.
    SessionAnalyticsController(ISessionAnalytics& sessionAnalytics, AnalyticsEventScheduler& scheduler);

private:
    Subscription _paused, _resumed, _quit;
};

} // namespace Korvane::Client
