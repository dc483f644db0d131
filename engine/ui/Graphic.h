#pragma once
#include "engine/render/DrawList.h"
#include "engine/render/text/Text.h"
#include "engine/render/textures/RasterState.h"
#include "engine/render/textures/Sprite.h"
#include "engine/scene/Component.h"
#include "engine/ui/Layout.h"

namespace Engine {

class Painter;

/// Something drawn on a canvas, filling its object's rectangle.
class Graphic : public Component {
public:
    Color color;
    /// If set, it is hit by the pointer and blocks what is behind it. Otherwise the pointer passes through.
    bool receivesPointer = false;
    std::shared_ptr<Material> material; // may be shared with others
    ShaderValues values;                // override those of the material, for this graphic alone
    float grey = 0;                     // desaturation, 0 to 1

    virtual void Draw(Painter& painter, const Placement& placement) = 0;
    BOOST_DESCRIBE_CLASS(Graphic, (Component), (color, receivesPointer, material, values, grey), (), ())

protected:
    Appearance appearance() const {
        return {.material = material.get(), .values = &values, .color = color, .grey = grey};
    }
    /// Draws a texture on `area`, in the object's own space. See `Painter::Draw` for the other rectangles.
    void Draw(Painter& painter, const Placement& placement, const std::shared_ptr<const Texture>& texture,
              const Rect& area, const Color& tint, const Rect& part = UnitRect, const Rect& uvRect = UnitRect);

private:
    RasterState _rasterState;
};

/// Composites the graphics of its object and its descendants, and draws them as one picture: to flash or dissolve a
/// whole card. The picture is its material's main texture.
class GraphicGroup : public Component {
public:
    std::shared_ptr<Material> material;
    ShaderValues values;
    Color overlayColor{1, 1, 1, 0}; // mixed in by its alpha
    BOOST_DESCRIBE_CLASS(GraphicGroup, (Component), (material, values, overlayColor), (), ())
};

/// Shows a sprite.
class Image : public Graphic {
public:
    std::shared_ptr<const Sprite> sprite;
    float fill = 1; // the visible fraction, from the left
    using Graphic::Draw;
    void Draw(Painter& painter, const Placement& placement) override;
    BOOST_DESCRIBE_CLASS(Image, (Graphic), (sprite, fill), (), ())
};

/// Shows a pixel texture or a camera's render texture.
class RawImage : public Graphic {
public:
    std::shared_ptr<const Texture> texture;
    Rect uvRect = UnitRect; // the part that is shown; in content [left, bottom, width, height]
    using Graphic::Draw;
    void Draw(Painter& painter, const Placement& placement) override;
    BOOST_DESCRIBE_CLASS(RawImage, (Graphic), (texture, uvRect), (), ())
};

/// Shows a text. `<color=#F80>` and `</color>` colour the text between them. An object without a size takes the size of
/// the text.
class Label : public Graphic, public SizeProvider {
public:
    std::string text;
    float size = 36;
    bool heavy = false, wraps = false;
    vec2 align{0.5f};                 // in its rectangle: 0 is left and bottom
    std::optional<Color> bottomColor; // makes a vertical gradient with `color` at the top
    Color outline;
    float outlineWidth = 0, shadowOffset = 0; // the shadow extends the outline downwards

    using Graphic::Draw;
    void Draw(Painter& painter, const Placement& placement) override;
    vec2 PreferredSize(float width) const override;
    BOOST_DESCRIBE_CLASS(Label, (Graphic),
                         (text, size, heavy, wraps, align, bottomColor, outline, outlineWidth, shadowOffset), (), ())

private:
    const std::shared_ptr<const Text>& GetText(float width) const;
    mutable std::shared_ptr<const Text> _cachedText; // rebuilt when the text or the style changes
};

} // namespace Engine
