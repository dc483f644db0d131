#pragma once
#include "common/http/HttpTransport.h"
#include "common/numbers/Guid.h"
#include <fmt/format.h>

namespace Korvane::Gateway {

inline std::string UriPart(const std::string& text) { return Common::EscapeUri(text); }
inline std::string UriPart(const Common::Guid& id) { return id.ToString(); }
inline std::string UriPart(int number) { return std::to_string(number); }

template <class> using Text = std::string;
/// Formats a URI with escaped values: `Uri("player/teams/{}/leader/{}", teamId, combatantId)`.
template <class... Values> std::string Uri(fmt::format_string<Text<Values>...> format, const Values&... values) {
    return fmt::format(format, UriPart(values)...);
}

} // namespace Korvane::Gateway
