#include "engine/render/Text.h"
#include "engine/render/Paint.h"

namespace Engine {

using Fonts::Face;

/// One character with what belongs to it: joiners, variants and skin tones.
struct Letter {
    std::string_view text;
    Face face;
    std::optional<Color> color;
    bool space() const { return text == " "; }
    bool breaks() const { return text == "\n"; }
};

/// Reads `<color=#F80>` or `</color>`; other angle brackets are text.
static bool ReadMarkUp(std::string_view& text, std::optional<Color>& color) {
    constexpr std::string_view open = "<color=", close = "</color>";
    if (text.starts_with(close)) {
        color.reset();
        text.remove_prefix(close.size());
        return true;
    }
    const auto end = text.find('>');
    Color read;
    if (!text.starts_with(open) || end == text.npos ||
        !Color::FromHex(text.substr(open.size(), end - open.size()), read))
        return false;
    color = read;
    text.remove_prefix(end + 1);
    return true;
}

static std::vector<Letter> Letters(std::string_view text, Face face) {
    std::vector<Letter> letters;
    std::optional<Color> color;
    bool joined = false;
    while (!text.empty()) {
        if (text[0] == '<' && ReadMarkUp(text, color)) continue;
        const auto [code, length] = Fonts::CharacterAt(text);
        const bool joins = code == 0x200D || code == 0xFE0F || (code >= 0x1F3FB && code <= 0x1F3FF);
        if ((joins || joined) && !letters.empty())
            letters.back().text = {letters.back().text.data(), letters.back().text.size() + length};
        else
            letters.push_back({text.substr(0, length), code <= ' ' ? face : Fonts::With(code, face), color});
        joined = code == 0x200D;
        text.remove_prefix(length);
    }
    return letters;
}

using Line = std::vector<TextRun>;

static Line Join(std::span<const Letter> letters) {
    Line line;
    for (const auto& letter : letters) {
        if (line.empty() || line.back().face != letter.face || line.back().color != letter.color)
            line.push_back({"", letter.face, letter.color});
        line.back().text += letter.text;
    }
    return line;
}

static float Width(const Line& line, float pixels) {
    float width = 0;
    for (const auto& run : line) width += Fonts::Size(run.text, run.face, pixels).x;
    return width;
}

/// Breaks the text at its ends of line, and at spaces where it gets wider than `wrap`.
static std::vector<Line> Break(std::span<const Letter> letters, float pixels, float wrap) {
    std::vector<Line> lines;
    auto begin = letters.begin();
    for (auto word = begin; word != letters.end();) {
        const auto end =
            std::find_if(word, letters.end(), [](const auto& each) { return each.space() || each.breaks(); });
        if (wrap > 0 && word != begin && Width(Join({begin, end}), pixels) > wrap) {
            lines.push_back(Join({begin, word - 1}));
            begin = word;
        }
        if (end != letters.end() && end->breaks()) {
            lines.push_back(Join({begin, end}));
            begin = end + 1;
        }
        word = end == letters.end() ? end : end + 1;
    }
    lines.push_back(Join({begin, letters.end()}));
    return lines;
}

Text::Text(std::string text, const TextStyle& style) : _text(std::move(text)), _style(style) {
    _lines = Break(Letters(_text, style.heavy ? Face::Heavy : Face::Bold), style.size, style.wrap);
    for (const auto& line : _lines) _size.x = std::max(_size.x, Width(line, style.size));
    _size.y = _lines.size() * style.size * Fonts::LineHeight;
}

Baked Text::Bake(const Seen& seen) const {
    const float letters = std::max(1.f, std::round(_style.size * seen.unit));
    const vec2 size = glm::max(glm::round(seen.pixels), vec2(1));
    float border = std::ceil((_style.line + _style.drop) * seen.unit) + 1;
    // Letters of another size are not quite as wide in proportion.
    for (const auto& line : _lines) border = std::max(border, std::ceil(Width(line, letters) - size.x));

    const int width = size.x + 2 * border, height = size.y + 2 * border;
    Ink ink(0, 0, width, height);
    float y = border + size.y / _lines.size() / 2;
    for (const auto& line : _lines) {
        float x = border + (size.x - Width(line, letters)) * _style.align;
        for (const auto& run : line) {
            const vec2 room = Fonts::Size(run.text, run.face, letters);
            // On whole pixels, or the letters would blur.
            const vec2 center = glm::round(vec2(x, y - room.y / 2)) + room / 2.f;
            ink.Draw(run.text, run.face, letters, center, room, run.color.value_or(_style.top),
                     run.color.value_or(_style.bottom));
            x += room.x;
        }
        y += size.y / _lines.size();
    }
    Ink::Rim rim{.stroke = _style.outline, .shadow{0, 0, 0, 0}, .line = _style.line * seen.unit};
    if (_style.drop > 0) rim.shadow = _style.outline, rim.drop.y = -_style.drop * seen.unit;
    if (_style.line > 0 || _style.drop > 0) ink.Measure(border, false);
    return {Compose(width, height, [&](Strip& to) { ink.Stamp(to, rim); }), int(border)};
}

} // namespace Engine
