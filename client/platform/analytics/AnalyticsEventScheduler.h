#pragma once
#include "client/platform/analytics/IAnalyticsAdapter.h"
#include "common/container/Services.h"
#include <deque>
#include <memory>

namespace Korvane::Client {
class IVantorService;

/// Somebody outside who takes events.
class IAnalyticsController {
public:
    virtual ~IAnalyticsController() = default;
    virtual void LogEvent(const std::string& eventName, const AnalyticsParameters& eventParams) = 0;
};

/// Sends the events, one in each frame.
class AnalyticsEventScheduler : public ITickable {
public:
    explicit AnalyticsEventScheduler(std::vector<std::shared_ptr<IAnalyticsController>> controllers)
        : _controllers(std::move(controllers)) {}

    void ScheduleEventLogging(std::string eventName, AnalyticsParameters eventParams) {
        _eventQueue.push_back({std::move(eventName), std::move(eventParams)});
    }
    void Tick() override;
    /// For the moment before the app sleeps or ends.
    void SendAll() {
        while (!_eventQueue.empty()) Tick();
    }

private:
    struct ScheduledEvent {
        std::string Name;
        AnalyticsParameters Parameters;
    };
    const std::vector<std::shared_ptr<IAnalyticsController>> _controllers;
    std::deque<ScheduledEvent> _eventQueue;
};

/// The cloud platform. It gets all values as text, and nothing before the platform has started.
class VantorAnalyticsController : public IAnalyticsController {
public:
    explicit VantorAnalyticsController(const IVantorService& vantorService) : _vantorService(vantorService) {}
    void LogEvent(const std::string& eventName, const AnalyticsParameters& eventParams) override;

private:
    const IVantorService& _vantorService;
};

/// The library of a social network.
class ISocialSdkAdapter {
public:
    virtual ~ISocialSdkAdapter() = default;
    virtual void Init(std::function<void()> onInitComplete) = 0;
    virtual bool IsInitialized() const = 0;
    virtual void ActivateApp() = 0;
    virtual void LogAppEvent(const std::string& eventName, std::optional<float> valueToSum,
                             const AnalyticsParameters& eventParams) = 0;
};
/// Where there is no such library.
class SilentSocialSdkAdapter : public ISocialSdkAdapter {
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
