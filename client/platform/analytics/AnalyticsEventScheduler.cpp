/*
 * Takes one queued event per tick and passes it to the backends in turn, with one backend that
 * converts the values to text and one that activates a social SDK before use.
 */
#include "client/platform/analytics/AnalyticsEventScheduler.h"
#include "client/foundation/log/ILog.h"
#include "client/platform/IVantorService.h"
#include "client/platform/adapters/IVantorAnalyticsAdapter.h"
#include "common/conversions/ConvertTo.h"

namespace Korvane::Client {

void AnalyticsEventScheduler::Tick() {
    if (_eventQueue.empty()) return;
    // The event is moved out and removed before a backend runs, so one that throws cannot keep it
    // at the front and make Flush loop forever.
    const auto [name, parameters] = std::move(_eventQueue.front());
    _eventQueue.pop_front();
    for (const auto& controller : _controllers) controller->LogEvent(name, parameters);
}

using Common::ToText;
// Without the using-declaration above, this overload would hide those of Common from the visitor
// below.
static std::string ToText(std::int64_t value) { return std::to_string(value); }

void VantorAnalyticsController::LogEvent(const std::string& eventName, const AnalyticsParameters& eventParams) {
    auto* analytics = _vantorService.AnalyticsAdapter();
    if (!analytics) return;
    OrderedMap<std::string, std::string> texts;
    for (const auto& [name, value] : eventParams)
        texts[name] = std::visit([](const auto& each) { return ToText(each); }, value);
    analytics->Log(eventName, texts);
}

SocialAnalyticsController::SocialAnalyticsController(ISocialSdkAdapter& social) : _social(social) {
    // Checks again because Init may call back without the SDK being ready. It captures the SDK
    // adapter and not this controller.
    const auto activate = [&social] {
        if (social.IsInitialized())
            social.ActivateApp();
        else
            Log::Instance().Warning("[SocialAnalyticsController] The social SDK could not be initialised.");
    };
    if (social.IsInitialized())
        activate();
    else
        social.Init(activate);
}

} // namespace Korvane::Client
