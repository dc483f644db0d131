#pragma once
#include "client/platform/analytics/IAnalyticsAdapter.h"
#include "common/container/Services.h"
#include <deque>
#include <memory>

namespace Korvane::Client {
class IVantorService;

/// An external analytics backend.
class IAnalyticsController {
public:
    virtual ~IAnalyticsController() = default;
    virtual void LogEvent(const std::string& eventName, const AnalyticsParameters& eventParams) = 0;
};

/// Sends queued events, one per frame. An exception in one backend drops the event for those after it.
class AnalyticsEventScheduler : public ITickable {
public:
    explicit AnalyticsEventScheduler(std::vector<std::shared_ptr<IAnalyticsController>> controllers)
        : _controllers(std::move(controllers)) {}

    void ScheduleEventLogging(std::string eventName, AnalyticsParameters eventParams) {
        _eventQueue.push_back({std::move(eventName), std::move(eventParams)});
    }
    void Tick() override;
    /// Sends all queued events now. Call it before the app is paused or quits.
    void Flush() {
        while (!_eventQueue.empty()) GuardAnalytics([this] { Tick(); });
    }

private:
    struct ScheduledEvent {
        std::string Name;
        AnalyticsParameters Parameters;
    };
    const std::vector<std::shared_ptr<IAnalyticsController>> _controllers;
    std::deque<ScheduledEvent> _eventQueue;
};

/// Forwards events to the cloud platform with all values as strings. Drops them until the platform is initialized.
class VantorAnalyticsController : public IAnalyticsController {
public:
    explicit VantorAnalyticsController(const IVantorService& vantorService) : _vantorService(vantorService) {}
    void LogEvent(const std::string& eventName, const AnalyticsParameters& eventParams) override;

private:
    const IVantorService& _vantorService;
};

/// A social network's SDK.
class ISocialSdkAdapter {
public:
    virtual ~ISocialSdkAdapter() = default;
    virtual void Init(std::function<void()> onInitComplete) = 0;
    virtual bool IsInitialized() const = 0;
    virtual void ActivateApp() = 0;
    virtual void LogAppEvent(const std::string& eventName, std::optional<float> valueToSum,
                             const AnalyticsParameters& eventParams) = 0;
};
/// No-op implementation for systems without the SDK.
class NullSocialSdkAdapter : public ISocialSdkAdapter {
public:
    void Init(std::function<void()>) override {}
    bool IsInitialized() const override { return true; }
    void ActivateApp() override {}
    void LogAppEvent(const std::string&, std::optional<float>, const AnalyticsParameters&) override {}
};

class SocialAnalyticsController : public IAnalyticsController {
public:
    explicit SocialAnalyticsController(ISocialSdkAdapter& social);
    void LogEvent(const std::string& eventName, const AnalyticsParameters& eventParams) override {
        _social.LogAppEvent(eventName, {}, eventParams);
    }

private:
    ISocialSdkAdapter& _social;
};

} // namespace Korvane::Client
