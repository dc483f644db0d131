#pragma once
#include "engine/render/Material.h"
#include "engine/render/textures/Sprite.h"
#include "engine/render/text/Text.h"
#include "engine/scene/Component.h"
#include "engine/ui/Layout.h"

namespace Engine {

/// Something drawn on a canvas, filling its object's rectangle.
class Graphic : public Component {
public:
    Color color;
    /// If set, it is hit by the pointer and blocks what is behind it. Otherwise the pointer passes through.
    bool receivesPointer = false;
    std::shared_ptr<Material> material; // may be shared with others
    float grey = 0;                     // desaturation, 0 to 1

    virtual void Draw(Painter& painter, const Placement& placement) = 0;
    BOOST_DESCRIBE_CLASS(Graphic, (Component), (color, receivesPointer, material, grey), (), ())

protected:
    void Draw(Painter& painter, const Placement& placement, const std::shared_ptr<const Texture>& texture,
              const Rect& area, const Color& tint, const Rect& uvRect = {{0, 0}, {1, 1}});

private:
    MaterialBinding _binding;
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
    using Graphic::Draw;
    void Draw(Painter& painter, const Placement& placement) override;
    BOOST_DESCRIBE_CLASS(RawImage, (Graphic), (texture), (), ())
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
