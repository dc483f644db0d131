#pragma once
#include "engine/math/Math.h"
#include <memory>
#include <string>

struct SDL_Surface;

/// The game's typefaces. Any thread may call these functions.
namespace Engine::Fonts {

/// From `Emoji` on, they stand in for what the first two lack, as in players' names.
enum class Typeface { Bold, Heavy, Emoji, Symbols, EastAsian, Devanagari, Thai, Hebrew, Arabic };
constexpr bool IsRightToLeft(Typeface face) { return face >= Typeface::Hebrew; }

/// A code point and the length of its UTF-8 encoding in bytes.
struct Character {
    char32_t code;
    int length;
};
Character CharacterAt(std::string_view text, std::size_t at = 0);

/// The first typeface that has a glyph for the character, beginning with the preferred one; else symbols.
Typeface TypefaceFor(char32_t character, Typeface preferred);
/// The size of a text in one typeface, at a font size in pixels.
vec2 Measure(const std::string& text, Typeface face, float pixels);
/// Line height as a multiple of the font size.
constexpr float LineHeight = 1.2f;

/// Renders text in white, or emoji in colour, with straight alpha. Emoji ignore the font size.
std::shared_ptr<const SDL_Surface> Render(const std::string& text, Typeface face, float pixels);
/// Empties the cache of open fonts, which hold some hundred kilobytes each.
void CloseIdle();

} // namespace Engine::Fonts
