#pragma once
#include "common/json/Describe.h"
#include "engine/render/textures/Texture.h"
#include <optional>
#include <string>

namespace Engine {
struct Sprite;

/// One layer of a sprite: a shape, a letter or another sprite. Positions and sizes are fractions of the sprite's
/// rectangle, y upwards; lengths are in canvas units.
struct Layer {
    enum class Shape {
        Box,     // with corners of `radius`, and an upper edge of `taper` times the lower one
        Disc,    // an ellipse
        Glow,    // an ellipse that fades out from its centre
        Hills,   // the ground below a wavy line: `waves` of them, `taper` of the height deep, moved by `phase`
        Polygon, // through `points` (fractions of the layer, from its lower left corner), rounded by `radius`
    };
    DESCRIBE_NESTED_ENUM(Shape, Box, Disc, Glow, Hills, Polygon)

    Shape shape = Shape::Box;
    std::string glyph; // drawn instead of the shape
    /// Drawn instead of the shape. Of the other values only `at`, `size` and `mirror` apply to it, and its lengths are
    /// multiplied by the layer's width.
    std::shared_ptr<const Sprite> sprite;
    vec2 at{0.5f}, size{1};
    vec4 inset{0}; // left, bottom, right, top; in canvas units
    float angle = 0, radius = 0, taper = 1, waves = 3, phase = 0;
    std::vector<vec2> points;
    Color top;
    std::optional<Color> bottom; // of the gradient; defaults to `top`
    struct Colors {
        Color top, bottom;
        BOOST_DESCRIBE_CLASS(Colors, (), (top, bottom), (), ())
    };
    std::vector<Colors> tints; // replace `top` and `bottom`; indexed by a material's "_Element"
    Color stroke{0, 0, 0, 0}, shadow{0, 0, 0, 0};
    float line = 0; // stroke width: inside a shape, outside a glyph
    float blur = 0; // of the shadow
    vec2 shadowOffset{0};
    bool mirror = false;

    BOOST_DESCRIBE_CLASS(Layer, (),
                         (shape, glyph, sprite, at, size, inset, angle, radius, taper, waves, phase, points, top,
                          bottom, tints, stroke, shadow, line, blur, shadowOffset, mirror),
                         (), ())
};

/// A vector image made of layers, bottom layer first. It is rasterized for each size at which it is drawn, so it is
/// always sharp.
struct Sprite : Texture {
    static constexpr const char* Folder = "sprites/";
    static constexpr bool Interned = true; // so that they share their rasters
    std::vector<Layer> layers;
    /// The width, in canvas units, for which its lengths are given: at other widths outlines and radii scale with it.
    /// 0: they never scale, as a button's corners.
    float designWidth = 0;
    bool clips = false; // cuts off what extends beyond its rectangle

    /// Replaces the layers that are sprites by their own layers.
    void Loaded() override;
    Raster Rasterize(const RasterSize& rasterSize) const override;
    BOOST_DESCRIBE_CLASS(Sprite, (Texture), (layers, clips, designWidth), (), ())
};

} // namespace Engine
