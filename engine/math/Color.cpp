#include "engine/math/Color.h"
#include "engine/math/Math.h"
#include <charconv>
#include <cmath>

namespace Engine {

std::string Color::ToHex() const {
    std::string text;
    for (const float channel : {r, g, b, a}) {
        const int value = int(std::lround(Clamp01(channel) * 255));
        text += "0123456789ABCDEF"[value >> 4];
        text += "0123456789ABCDEF"[value & 15];
    }
    return text;
}

bool Color::FromHex(std::string_view text, Color& to) {
    if (text.starts_with('#')) text.remove_prefix(1);
    std::uint32_t value = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value, 16);
    if (error != std::errc() || end != text.data() + text.size()) return false;
    if (text.size() == 3) value = (value >> 8 & 15) * 0x110000 + (value >> 4 & 15) * 0x1100 + (value & 15) * 0x11;
    if (text.size() == 3 || text.size() == 6)
        value = value << 8 | 0xFF;
    else if (text.size() != 8)
        return false;
    const auto channel = [&](int shift) { return float(value >> shift & 0xFF) / 255; };
    to = {channel(24), channel(16), channel(8), channel(0)};
    return true;
}

Color Lerp(const Color& from, const Color& to, float t) {
    const auto mix = [&](float Color::* channel) { return Lerp(from.*channel, to.*channel, t); };
    return {mix(&Color::r), mix(&Color::g), mix(&Color::b), mix(&Color::a)};
}

} // namespace Engine
