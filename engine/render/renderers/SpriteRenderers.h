#pragma once
#include "engine/render/renderers/Renderer.h"

namespace Engine {

/// An upright sprite that always faces the camera, with its bottom centre at the object's position. It is mirrored when
/// the object faces away. Its shadow stays at the height of the parent object.
class Billboard : public Renderer {
public:
    std::shared_ptr<const Sprite> sprite;
    vec2 size{1};        // in world units
    float shadow = 0.9f; // shadow width relative to the sprite's
    Color overlayColor{1, 1, 1, 0};

    Bounds bounds() const override;
    void DrawShadow(Painter& painter) override;
    void Draw(Painter& painter) override;
    BOOST_DESCRIBE_CLASS(Billboard, (Renderer), (sprite, size, shadow, overlayColor), (), ())

private:
    MaterialBinding _binding;
    RasterState _shadowState;
};

/// A sprite in the object's xz plane, with its top edge towards +z.
class Floor : public Renderer {
public:
    Floor() { order = -1; }
    std::shared_ptr<const Sprite> sprite;
    vec2 size{1}; // in world units
    void Draw(Painter& painter) override;
    BOOST_DESCRIBE_CLASS(Floor, (Renderer), (sprite, size), (), ())

private:
    MaterialBinding _binding;
};

/// A full-screen background with slight parallax.
class Backdrop : public Renderer {
public:
    Backdrop() { order = -1000; }
    std::shared_ptr<const Sprite> sprite;
    float horizon = 0.7f; // height of the horizon in the sprite, 0 to 1; aligned with the scene's
    void Draw(Painter& painter) override;
    BOOST_DESCRIBE_CLASS(Backdrop, (Renderer), (sprite, horizon), (), ())

private:
    MaterialBinding _binding;
};

} // namespace Engine
