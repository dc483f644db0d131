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

static std::pair<std::int64_t, char> PartOf(TimeSpan span, TimeUnit unit) {
    using namespace std::chrono;
    switch (unit) {
    case TimeUnit::Second:
        return {duration_cast<seconds>(span % minutes(1)).count(), 's'};
    case TimeUnit::Minute:
        return {duration_cast<minutes>(span % hours(1)).count(), 'm'};
    case TimeUnit::Hour:
        return {duration_cast<hours>(span % days(1)).count(), 'h'};
    case TimeUnit::Day:
        return {duration_cast<days>(span).count(), 'd'};
    }
    throw ArgumentOutOfRangeException("timeUnit");
}

std::string ToPresentation(TimeSpan span, std::initializer_list<TimeUnit> units) {
    if (span < TimeSpan(0)) return "Expired";
    std::string text;
    for (const auto unit : units)
        if (const auto [amount, suffix] = PartOf(span, unit); amount > 0 || !text.empty())
            text += fmt::format("{}{:02}{}", text.empty() ? "" : " ", amount, suffix);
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
