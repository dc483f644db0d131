#pragma once
#include <string>
#include <string_view>

namespace Common {

/// On one line, with padding.
std::string EncodeBase64(std::string_view bytes);
/// Takes text without line breaks. Malformed text gives an empty string.
std::string DecodeBase64(std::string_view text);

} // namespace Common
