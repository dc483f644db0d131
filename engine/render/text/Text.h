#pragma once
#include "engine/render/text/Fonts.h"
#include "engine/render/textures/Texture.h"
#include <optional>

namespace Engine {

struct TextRun : Fonts::Run {
    std::optional<Color> color; // set by mark-up
};

/// Lengths are in canvas units.
struct TextStyle {
    float size = 36;     // font size
    bool heavy = false;  // for titles, buttons and numbers
    float wrapWidth = 0; // 0: no wrapping
    float align = 0.5f;  // of lines: 0 is left, 1 right
    Color top, bottom;   // gradient of each line
    Color outline;
    float outlineWidth = 0;
    float shadowOffset = 0; // downwards; the shadow has the outline's colour
    bool operator==(const TextStyle&) const = default;
};

/// A text as a texture. `<color=#F80>` and `</color>` colour the text between them; an unclosed tag lasts to the end.
class Text : public Texture {
public:
    Text(std::string text, const TextStyle& style);
    bool Matches(const std::string& text, const TextStyle& style) const { return _text == text && _style == style; }
    /// In canvas units, independent of the screen's resolution.
    vec2 size() const { return _size; }
    Raster Rasterize(const RasterSize& rasterSize) const override;

private:
    std::string _text;
    TextStyle _style;
    std::vector<std::vector<TextRun>> _lines;
    vec2 _size{0};
};

} // namespace Engine
