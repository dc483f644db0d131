/*
 * Contains the non-template parts of event logging: the exception guard, the storing of parameters
 * and the naming of events.
 */
#include "client/platform/analytics/IAnalyticsAdapter.h"
#include "client/foundation/log/ILog.h"
#include "client/foundation/text/Presentation.h"

namespace Korvane::Client {

void GuardAnalytics(const std::function<void()>& f) {
    try {
        // Only exceptions derived from std::exception are caught below; others still reach the
        // caller.
        f();
    } catch (const std::exception& error) {
        Log::Instance().Warning("[Analytics] " + std::string(error.what()));
    }
}

void EventPropertiesConverter::Set(AnalyticsParameters& parameters, std::string_view name, AnalyticsValue value) {
    parameters[ToSnakeCase(name)] = std::move(value);
}

std::string IAnalyticsAdapter::NameOfEvent(std::string_view type) {
    static constexpr std::string_view EventSuffix = "Event";
    std::string name(type);
    // Removes each occurrence, not only a trailing one: "TokenChangedEvent" becomes
    // "TokenChanged".
    for (std::size_t at; (at = name.find(EventSuffix)) != name.npos;) name.erase(at, EventSuffix.size());
    return name;
}

} // namespace Korvane::Client
