#pragma once
#include "engine/render/Fonts.h"
#include "engine/render/Texture.h"
#include <optional>

namespace Engine {

/// A piece of a line in one face and colour.
struct TextRun {
    std::string text;
    Fonts::Face face;
    std::optional<Color> color; // of the mark-up around it
};

/// Lengths are units of the canvas.
struct TextStyle {
    float size = 36;    // of letters
    bool heavy = false; // for titles, buttons and numbers
    float wrap = 0;     // the width at which lines break, or 0
    float align = 0.5f; // of lines: 0 is left, 1 right
    Color top, bottom;  // of each line
    Color outline;
    float line = 0; // of the outline
    float drop = 0; // how far the outline reaches down
    bool operator==(const TextStyle&) const = default;
};

/// A text as an image. `<color=#F80>` and `</color>` change the colour in between; left open, it holds to the end.
class Text : public Texture {
public:
    Text(std::string text, const TextStyle& style);
    bool Is(const std::string& text, const TextStyle& style) const { return _text == text && _style == style; }
    /// In units of the canvas, the same on every screen.
    vec2 size() const { return _size; }
    Baked Bake(const Seen& seen) const override;

private:
    std::string _text;
    TextStyle _style;
    std::vector<std::vector<TextRun>> _lines;
    vec2 _size{0};
};

} // namespace Engine
