#pragma once
#include "common/json/Describe.h"
#include "engine/render/Texture.h"
#include <optional>
#include <string>

namespace Engine {

/// One part of a sprite: a shape, or a character, mostly an emoji. Places and sizes are parts of the sprite's own
/// rectangle, y upwards; lengths are units of the canvas.
struct Layer {
    enum class Shape {
        Box,     // with corners of `radius`, and an upper edge of `taper` times the lower one
        Disc,    // an ellipse
        Glow,    // the same, fading from its middle
        Hills,   // the ground below a wavy line: `waves` of them, `taper` of the height deep, moved by `phase`
        Polygon, // through `points`, parts of the layer from its lower left corner, with corners of `radius`
    };
    DESCRIBE_NESTED_ENUM(Shape, Box, Disc, Glow, Hills, Polygon)

    Shape shape = Shape::Box;
    std::string glyph; // in place of a shape
    vec2 at{0.5f}, size{1};
    vec4 inset{0}; // taken off on the left, below, on the right and above, whatever the size
    float angle = 0, radius = 0, taper = 1, waves = 3, phase = 0;
    std::vector<vec2> points;
    Color top;
    std::optional<Color> bottom; // the same as on top unless given
    struct Tint {
        Color top, bottom;
        BOOST_DESCRIBE_CLASS(Tint, (), (top, bottom), (), ())
    };
    std::vector<Tint> tints; // in their place where a material names an "_Element", counted from 0
    Color stroke{0, 0, 0, 0}, shadow{0, 0, 0, 0};
    float line = 0; // of the stroke: inside a shape, around a character
    float blur = 0; // of the shadow
    vec2 drop{0};   // the way from the layer to its shadow
    bool mirror = false;

    BOOST_DESCRIBE_CLASS(Layer, (),
                         (shape, glyph, at, size, inset, angle, radius, taper, waves, phase, points, top, bottom, tints,
                          stroke, shadow, line, blur, drop, mirror),
                         (), ())
};

/// An image made of layers, the first one lowest. It is drawn for each size at which it is seen, so it is always sharp.
struct Sprite : Texture {
    static constexpr const char* Folder = "sprites/";
    std::vector<Layer> layers;
    Baked Bake(const Seen& seen) const override;
    BOOST_DESCRIBE_CLASS(Sprite, (Texture), (layers), (), ())
};

} // namespace Engine
