#pragma once
#include "common/json/Describe.h"
#include "common/json/TypeName.h"
#include "common/lists/OrderedMap.h"
#include <functional>
#include <string>
#include <variant>

namespace Korvane::Client {
using namespace Common;

/// An event's parameters, keyed by their wire names.
using AnalyticsValue = std::variant<std::int64_t, bool, std::string>;
using AnalyticsParameters = OrderedMap<std::string, AnalyticsValue>;

/// Runs analytics code; an exception is logged as a warning and not propagated.
void GuardAnalytics(const std::function<void()>& f);

/// Turns the described fields of a record into parameters, in their order. An optional without a value is left out.
class EventPropertiesConverter {
public:
    template <Record T> static AnalyticsParameters Convert(const T& event) {
        AnalyticsParameters parameters;
        boost::mp11::mp_for_each<Members<T>>([&](auto member) { Add(parameters, member.name, event.*member.pointer); });
        return parameters;
    }

private:
    template <class V>
    static void Add(AnalyticsParameters& parameters, const char* name, const std::optional<V>& value) {
        if (value) Add(parameters, name, *value);
    }
    template <class V> static void Add(AnalyticsParameters& parameters, const char* name, const V& value) {
        if constexpr (DescribedEnum<V>)
            Set(parameters, name, std::string(NameOf(value)));
        else if constexpr (std::integral<V> && !std::same_as<V, bool>)
            Set(parameters, name, std::int64_t(value));
        else
            Set(parameters, name, value);
    }
    static void Set(AnalyticsParameters& parameters, std::string_view name, AnalyticsValue value);
};

/// Logs the events of all features. An event is a described record whose fields are its parameters.
///
///     struct AppStartEvent { int LoginAttempt = 0; … };
///     analytics.LogEvent(AppStartEvent{.LoginAttempt = 1});      // "app_start" with "login_attempt"
///
/// Thread-safe. The event is sent later, with the player profile parameters added; failures are logged.
class IAnalyticsAdapter {
public:
    virtual ~IAnalyticsAdapter() = default;

    /// The event's name is its type's name without "Event".
    template <Record T> void LogEvent(const T& analyticsEvent) {
        Log(NameOfEvent(TypeName<T>()), EventPropertiesConverter::Convert(analyticsEvent));
    }
    /// With an explicit name: "LevelStarted" is sent as "level_started".
    template <Record T> void LogEvent(std::string_view name, const T& analyticsEvent) {
        Log(name, EventPropertiesConverter::Convert(analyticsEvent));
    }

protected:
    virtual void Log(std::string_view name, AnalyticsParameters parameters) = 0;

private:
    static std::string NameOfEvent(std::string_view type);
};

} // namespace Korvane::Client
