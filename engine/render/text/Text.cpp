#include "engine/render/text/Text.h"
#include "engine/render/textures/Rasterizer.h"
#include <fribidi/fribidi.h>

namespace Engine {

using Fonts::Typeface;

/// A grapheme cluster: a character with its marks.
struct Grapheme {
    std::string_view text;
    Typeface face;
    std::optional<Color> color;
    int level = 0; // of the bidirectional algorithm
    bool isSpace() const { return text == " "; }
    bool isNewline() const { return text == "\n"; }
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

/// Finds what reads from right to left, as Hebrew does, but not the numbers and foreign words in it.
static void SetLevels(std::vector<Grapheme>& graphemes, const std::vector<FriBidiChar>& codes) {
    constexpr FriBidiChar FirstHebrew = 0x590; // nothing before it reads from right to left
    if (std::ranges::all_of(codes, [](auto code) { return code < FirstHebrew; })) return;
    const int count = codes.size();
    std::vector<FriBidiCharType> types(count);
    std::vector<FriBidiBracketType> brackets(count);
    std::vector<FriBidiLevel> levels(count);
    FriBidiParType direction = FRIBIDI_PAR_ON; // that of the first letter
    fribidi_get_bidi_types(codes.data(), count, types.data());
    fribidi_get_bracket_types(codes.data(), count, types.data(), brackets.data());
    if (!fribidi_get_par_embedding_levels_ex(types.data(), brackets.data(), count, &direction, levels.data())) return;
    for (int i = 0; i < count; ++i) graphemes[i].level = levels[i];
}

/// Whether the character at the beginning of `text` belongs to the cluster before it.
static bool Extends(const Grapheme& last, std::string_view text, char32_t character) {
    const bool follows = last.text.end() == text.begin(); // without mark-up between them
    if (!follows || last.isSpace() || last.isNewline()) return false;
    const bool joined = last.text.ends_with("\u200D");
    return Fonts::IsMark(character) || (joined && Fonts::TypefaceFor(character, last.face) == last.face);
}

static std::vector<Grapheme> SplitGraphemes(std::string_view text, Typeface face) {
    constexpr char32_t EmojiStyle = 0xFE0F; // makes an emoji of the digit in a keycap, or of a sun
    std::vector<Grapheme> graphemes;
    std::vector<FriBidiChar> codes; // of their first characters
    std::optional<Color> color;
    graphemes.reserve(text.size());
    codes.reserve(text.size());
    while (!text.empty()) {
        if (text[0] == '<' && ReadMarkUp(text, color)) continue;
        const auto [code, length] = Fonts::CharacterAt(text);
        if (!graphemes.empty() && Extends(graphemes.back(), text, code)) {
            auto& last = graphemes.back();
            last.text = {last.text.data(), last.text.size() + length};
            if (code == EmojiStyle) last.face = Fonts::TypefaceFor(codes.back(), Typeface::Others);
        } else {
            graphemes.push_back({text.substr(0, length), code <= ' ' ? face : Fonts::TypefaceFor(code, face), color});
            codes.push_back(code);
        }
        text.remove_prefix(length);
    }
    SetLevels(graphemes, codes);
    return graphemes;
}

using Line = std::vector<TextRun>;

static Line MergeRuns(std::span<const Grapheme> graphemes) {
    Line line;
    for (const auto& grapheme : graphemes) {
        if (line.empty() || line.back().face != grapheme.face || line.back().color != grapheme.color ||
            line.back().level != grapheme.level)
            line.push_back({{"", grapheme.face, grapheme.level}, grapheme.color});
        line.back().text += grapheme.text;
    }
    return line;
}

/// Puts the runs in the order in which they are seen, from left to right.
static void Reorder(Line& line) {
    int level = 0;
    for (const auto& run : line) level = std::max(level, run.level);
    for (; level > 0; --level)
        for (auto begin = line.begin(); begin != line.end();) {
            const auto end = std::find_if(begin, line.end(), [=](const auto& run) { return run.level < level; });
            std::reverse(begin, end);
            begin = end == line.end() ? end : end + 1;
        }
}

static float Width(const Line& line, float pixels) {
    float width = 0;
    for (const auto& run : line) width += Fonts::Measure(run, pixels).x;
    return width;
}

/// How many of a word's graphemes fit on a line; at least one.
static std::size_t CountFitting(std::span<const Grapheme> word, float pixels, float wrapWidth) {
    std::size_t count = 1;
    while (count < word.size() && Width(MergeRuns(word.first(count + 1)), pixels) <= wrapWidth) ++count;
    return count;
}

static auto EndOfWord(std::span<const Grapheme> graphemes, std::span<const Grapheme>::iterator word) {
    return std::find_if(word, graphemes.end(), [](const auto& each) { return each.isSpace() || each.isNewline(); });
}

/// Breaks the text at newlines, and at spaces where a line would exceed `wrapWidth`. A word that is longer than a line,
/// such as a path in an error message, is broken anywhere.
static std::vector<Line> BreakLines(std::span<const Grapheme> graphemes, float pixels, float wrapWidth) {
    std::vector<Line> lines;
    auto begin = graphemes.begin();
    for (auto word = begin; word != graphemes.end();) {
        const auto end = EndOfWord(graphemes, word);
        while (wrapWidth > 0 && end - begin > 1 && Width(MergeRuns({begin, end}), pixels) > wrapWidth) {
            const bool atSpace = word > begin;
            const auto next = atSpace ? word : begin + CountFitting({begin, end}, pixels, wrapWidth);
            lines.push_back(MergeRuns({begin, next - atSpace}));
            begin = next;
        }
        if (end != graphemes.end() && end->isNewline()) {
            lines.push_back(MergeRuns({begin, end}));
            begin = end + 1;
        }
        word = end == graphemes.end() ? end : end + 1;
    }
    lines.push_back(MergeRuns({begin, graphemes.end()}));
    return lines;
}

struct Word {
    float width;
    bool endsLine;
};

static std::size_t CountLines(std::span<const Word> words, float space, float wrapWidth) {
    std::size_t count = 1;
    float x = 0;
    for (const auto& word : words) {
        if (x > 0 && x + word.width > wrapWidth) ++count, x = 0;
        x += word.width + space;
        if (word.endsLine) ++count, x = 0;
    }
    return count;
}

/// The least width at which the text needs no more than `count` lines, and no word is broken.
static float FindEvenWidth(std::span<const Grapheme> graphemes, float pixels, float wrapWidth, std::size_t count) {
    std::vector<Word> words;
    float narrow = 0, wide = wrapWidth;
    for (auto word = graphemes.begin(); word != graphemes.end();) {
        const auto end = EndOfWord(graphemes, word);
        words.push_back({Width(MergeRuns({word, end}), pixels), end != graphemes.end() && end->isNewline()});
        narrow = std::max(narrow, words.back().width);
        word = end == graphemes.end() ? end : end + 1;
    }
    const float space = Fonts::Measure({" ", graphemes.front().face}, pixels).x;
    while (wide - narrow > 1) {
        const float width = (narrow + wide) / 2;
        (CountLines(words, space, width) > count ? narrow : wide) = width;
    }
    return wide;
}

/// Lines of similar widths, so that the last one isn't left with a single word.
static std::vector<Line> BreakEvenly(std::span<const Grapheme> graphemes, float pixels, float wrapWidth) {
    auto lines = BreakLines(graphemes, pixels, wrapWidth);
    const auto newlines = std::ranges::count_if(graphemes, &Grapheme::isNewline);
    if (std::ssize(lines) <= newlines + 1) return lines; // none was too long
    // Wider by about a letter and a space, for the kerning, and so that of two similar lines the first is longer.
    const float width = FindEvenWidth(graphemes, pixels, wrapWidth, lines.size()) + 0.7f * pixels;
    auto even = BreakLines(graphemes, pixels, std::min(width, wrapWidth));
    return even.size() == lines.size() ? even : lines;
}

Text::Text(std::string text, const TextStyle& style) : _text(std::move(text)), _style(style) {
    const auto graphemes = SplitGraphemes(_text, style.heavy ? Typeface::Heavy : Typeface::Bold);
    _lines = BreakEvenly(graphemes, style.size, style.wrapWidth);
    for (auto& line : _lines) {
        Reorder(line);
        _size.x = std::max(_size.x, Width(line, style.size));
    }
    _size.y = _lines.size() * style.size * Fonts::LineHeight;
}

Raster Text::Rasterize(const RasterSize& rasterSize) const {
    const float fontSize = std::max(1.f, std::round(_style.size * rasterSize.unit));
    const vec2 size = glm::max(glm::round(rasterSize.pixels), vec2(1));
    float border = std::ceil((_style.outlineWidth + _style.shadowOffset) * rasterSize.unit) + 1;
    const float lineHeight = size.y / _lines.size();
    for (const auto& line : _lines) {
        border = std::max(border, std::ceil(Width(line, fontSize) - size.x)); // it does not scale exactly with the size
        for (const auto& run : line) { // some scripts have marks far above or below their letters
            const float excess = Fonts::Measure(run, fontSize).y - lineHeight;
            border = std::max(border, std::ceil(excess / 2 + std::abs(Fonts::Rise(run.face, fontSize))));
        }
    }

    const int width = size.x + 2 * border, height = size.y + 2 * border;
    GlyphBuffer glyphs(0, 0, width, height);
    float y = border + lineHeight / 2;
    for (const auto& line : _lines) {
        float x = border + (size.x - Width(line, fontSize)) * _style.align;
        for (const auto& run : line) {
            const vec2 runSize = Fonts::Measure(run, fontSize);
            // Snap to whole pixels to keep the glyphs sharp.
            const float top = y - runSize.y / 2 - Fonts::Rise(run.face, fontSize);
            const vec2 center = glm::round(vec2(x, top)) + runSize / 2.f;
            glyphs.Draw(run, fontSize, center, runSize, run.color.value_or(_style.top),
                        run.color.value_or(_style.bottom));
            x += runSize.x;
        }
        y += lineHeight;
    }
    GlyphBuffer::Effects effects{
        .stroke = _style.outline, .shadow{0, 0, 0, 0}, .strokeWidth = _style.outlineWidth * rasterSize.unit};
    if (_style.shadowOffset > 0)
        effects.shadow = _style.outline, effects.shadowOffset.y = -_style.shadowOffset * rasterSize.unit;
    if (_style.outlineWidth > 0 || _style.shadowOffset > 0) glyphs.ComputeDistanceField(border, false);
    return {RasterizeInStrips(width, height, [&](Strip& to) { glyphs.Composite(to, effects); }), int(border)};
}

} // namespace Engine
