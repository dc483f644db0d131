#pragma once
#include "engine/render/Material.h"
#include "engine/render/Sprite.h"
#include "engine/render/Text.h"
#include "engine/scene/Component.h"
#include "engine/ui/Layout.h"

namespace Engine {

/// Something seen on a canvas, over the rectangle of its object.
class Graphic : public Component {
public:
    Color color;
    /// It swallows what the pointer does to things behind it. One that does not lets it through.
    bool takesPointer = false;
    std::shared_ptr<Material> material; // may be shared with others
    float grey = 0;                     // how much of its colour is gone

    virtual void Draw(Painter& painter, const Placement& at) = 0;
    BOOST_DESCRIBE_CLASS(Graphic, (Component), (color, takesPointer, material, grey), (), ())

protected:
    void Draw(Painter& painter, const Placement& at, const std::shared_ptr<const Texture>& image, const Rect& area,
              const Color& tint, const Rect& part = {{0, 0}, {1, 1}});

private:
    Coating _coating;
};

/// Shows a sprite.
class Image : public Graphic {
public:
    std::shared_ptr<const Sprite> sprite;
    float fill = 1; // the part that is seen, from the left
    using Graphic::Draw;
    void Draw(Painter& painter, const Placement& at) override;
    BOOST_DESCRIBE_CLASS(Image, (Graphic), (sprite, fill), (), ())
};

/// Shows pixels that code has written, or what a camera sees.
class RawImage : public Graphic {
public:
    std::shared_ptr<const Texture> texture;
    using Graphic::Draw;
    void Draw(Painter& painter, const Placement& at) override;
    BOOST_DESCRIBE_CLASS(RawImage, (Graphic), (texture), (), ())
};

/// Shows a text. `<color=#F80>` and `</color>` change its colour in between. Without a size of its own, its object gets
/// that of the text.
class Label : public Graphic, public Sized {
public:
    std::string text;
    float size = 36;
    bool heavy = false, wraps = false;
    vec2 align{0.5f};            // in its rectangle: 0 is left and bottom
    std::optional<Color> bottom; // of a gradient that begins with `color`
    Color outline;
    float line = 0, drop = 0; // of the outline: its width, and how far it reaches down

    using Graphic::Draw;
    void Draw(Painter& painter, const Placement& at) override;
    vec2 PreferredSize(float width) const override;
    BOOST_DESCRIBE_CLASS(Label, (Graphic), (text, size, heavy, wraps, align, bottom, outline, line, drop), (), ())

private:
    const std::shared_ptr<const Text>& Shown(float width) const;
    mutable std::shared_ptr<const Text> _shown; // as long as neither text nor style changes
};

} // namespace Engine
