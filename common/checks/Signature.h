#pragma once
#include <string>
#include <string_view>

namespace Common {

/// The HMAC-SHA256 of a text, in hexadecimal digits.
std::string Sign(std::string_view text, std::string_view secret);

/// Compares tokens or signatures in a time that doesn't depend on where they differ.
bool ConstantTimeEquals(std::string_view a, std::string_view b);

} // namespace Common
