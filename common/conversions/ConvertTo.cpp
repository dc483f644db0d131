#include "common/conversions/ConvertTo.h"
#include <algorithm>
#include <charconv>

namespace Common {

bool EqualIgnoringCase(std::string_view a, std::string_view b) {
    const auto lower = [](unsigned char letter) { return std::tolower(letter); };
    return std::ranges::equal(a, b, {}, lower, lower);
}

std::string ToText(double value) {
    char text[32];
    return std::string(text, std::to_chars(text, std::end(text), value).ptr);
}

bool FromText(std::string_view text, bool& to) {
    const bool yes = EqualIgnoringCase(text, "true"), no = EqualIgnoringCase(text, "false");
    if (yes || no) to = yes;
    return yes || no;
}

bool FromText(std::string_view text, int& to) {
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
    int value;
    const auto [end, error] = std::from_chars(text.begin(), text.end(), value);
    if (error != std::errc() || end != text.end()) return false;
    to = value;
    return true;
}

bool FromText(std::string_view text, FixedPoint& to) {
    if (text.find_first_of("0123456789") == text.npos) return false; // most strings are names: avoid the exception
    try {
        to = FixedPoint::Parse(text);
        return true;
    } catch (const FormatException&) {
        return false;
    }
}

bool FromText(std::string_view text, Guid& to) {
    const auto guid = Guid::TryParse(text);
    if (guid) to = *guid;
    return guid.has_value();
}

} // namespace Common
