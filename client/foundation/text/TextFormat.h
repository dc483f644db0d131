#pragma once
#include <initializer_list>
#include <string>

namespace Korvane::Client {

/// Fills "{0}", "{1}"... of a format that comes from content. Anything else, an unknown index too, stays as it is.
std::string FormatText(std::string_view format, std::initializer_list<std::string_view> arguments);

/// A number with at most that many decimals, in the notation of a locale such as "de-DE": "12,3", "250".
std::string FormatDecimal(double value, int decimals, std::string_view locale);

} // namespace Korvane::Client
