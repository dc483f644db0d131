#pragma once
#include "engine/math/Math.h"
#include <memory>
#include <string>

struct SDL_Surface;

/// The fonts of the system. Any thread may call these functions.
namespace Engine::Fonts {

/// The game's own two. From `Others` on, further fonts stand in for what these lack, as in players' names.
enum class Typeface { Bold, Heavy, Others };

/// Emoji bring their own colours.
bool IsEmoji(Typeface face);
/// The first typeface that has the character, beginning with the preferred one, which else shows a box.
Typeface TypefaceFor(char32_t character, Typeface preferred);

/// A code point and the length of its UTF-8 encoding in bytes.
struct Character {
    char32_t code;
    int length;
};
Character CharacterAt(std::string_view text, std::size_t at = 0);
/// Whether the character is drawn with the one before it, as an accent is.
bool IsMark(char32_t character);

/// A text in one typeface and direction.
struct Run {
    std::string text;
    Typeface face;
    int level = 0; // an odd one goes from right to left
};
vec2 Measure(const Run& run, float pixels);
/// How much higher than in the middle of its line a text stands, so that all share the line's baseline.
float Rise(Typeface face, float pixels);
/// Renders text in white, or emoji in colour, with straight alpha. Emoji ignore the font size.
std::shared_ptr<const SDL_Surface> Render(const Run& run, float pixels);

/// Line height as a multiple of the font size.
constexpr float LineHeight = 1.2f;

/// Empties the cache of open fonts, which hold some hundred kilobytes each.
void CloseIdle();

} // namespace Engine::Fonts
