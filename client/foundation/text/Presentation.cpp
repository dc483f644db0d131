#include "client/foundation/text/Presentation.h"
#include "common/errors/Errors.h"
#include <cctype>
#include <cmath>
#include <fmt/format.h>

namespace Korvane::Client {

std::string ToPresentation(std::int64_t value) {
    auto text = std::to_string(value);
    for (auto place = std::int64_t(text.size()) - 3; place > (value < 0); place -= 3) text.insert(place, 1, ' ');
    return text;
}

std::string ToPresentation(float value) { return ToPresentation(std::int64_t(std::nearbyint(value))); }

std::string ToPresentation(FixedPoint value) { return ToPresentation(std::int64_t(Round(value))); }

std::int64_t GetTimeUnitAmount(TimeSpan span, TimeUnit timeUnit) {
    using namespace std::chrono;
    switch (timeUnit) {
    case TimeUnit::Second:
        return duration_cast<seconds>(span % minutes(1)).count();
    case TimeUnit::Minute:
        return duration_cast<minutes>(span % hours(1)).count();
    case TimeUnit::Hour:
        return duration_cast<hours>(span % days(1)).count();
    case TimeUnit::Day:
        return duration_cast<days>(span).count();
    }
    throw ArgumentOutOfRangeException("timeUnit");
}

char GetTimeUnitSuffix(TimeUnit timeUnit) {
    constexpr std::string_view Suffixes = "smhd";
    if (std::size_t(timeUnit) >= Suffixes.size()) throw ArgumentOutOfRangeException("timeUnit");
    return Suffixes[std::size_t(timeUnit)];
}

std::string ToPresentation(TimeSpan span, std::initializer_list<TimeUnit> units) {
    if (span < TimeSpan(0)) return "Expired";
    std::string text;
    for (const auto unit : units)
        if (const auto amount = GetTimeUnitAmount(span, unit); amount > 0 || !text.empty())
            text += fmt::format("{}{:02}{}", text.empty() ? "" : " ", amount, GetTimeUnitSuffix(unit));
    return text;
}

std::string ToSnakeCase(std::string_view value) {
    std::string text;
    for (const unsigned char letter : value) {
        if (std::isupper(letter) && !text.empty()) text += '_';
        text += char(std::tolower(letter));
    }
    return text;
}

} // namespace Korvane::Client
