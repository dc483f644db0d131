#pragma once
#include <algorithm>
#include <string_view>

namespace Common {

/// The length of a UTF-8 text in characters, not in bytes.
inline int CountCharacters(std::string_view text) {
    return int(std::ranges::count_if(text, [](char byte) { return (byte & 0xC0) != 0x80; }));
}

} // namespace Common
