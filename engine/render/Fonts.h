#pragma once
#include "engine/scene/Math.h"
#include <memory>
#include <string>

struct SDL_Surface;

/// The game's typefaces. Any thread may call these functions.
namespace Engine::Fonts {

enum class Face { Bold, Heavy, Symbols, Emoji };

/// The character that begins there, and how many bytes it has.
struct Character {
    char32_t code;
    int length;
};
Character CharacterAt(std::string_view text, std::size_t at = 0);

/// The face that has a character: the wanted one, or emoji, or symbols.
Face With(char32_t character, Face wanted);
/// The room that a text takes in one face, with letters of so many pixels.
vec2 Size(const std::string& text, Face face, float pixels);
/// How high a line is, as a part of its letters' size.
constexpr float LineHeight = 1.2f;

/// A text in white, or an emoji in its colours, with alpha; its colours are not multiplied with it. Emoji have one
/// size.
std::shared_ptr<const SDL_Surface> Draw(const std::string& text, Face face, float pixels);

} // namespace Engine::Fonts
