#pragma once
#include "engine/render/renderers/Renderer.h"
#include "engine/render/textures/RasterState.h"

namespace Engine {

/// An upright sprite that faces the camera, with its pivot at the object's position. It is mirrored when the object
/// faces away. Its shadow stays at the height of the parent object.
class Billboard : public Renderer {
public:
    std::shared_ptr<const Sprite> sprite;
    vec2 size{1};            // in world units
    vec2 pivot{0.5f, 0};     // fractions of the sprite
    float shadow = 0.9f;     // shadow width relative to the sprite's
    bool facesCamera = true; // false: it lies in the object's xy plane

    Bounds bounds() const override;
    void DrawShadow(Painter& painter, const mat4& toWorld) override;
    void Draw(Painter& painter, const mat4& toWorld) override;
    BOOST_DESCRIBE_CLASS(Billboard, (Renderer), (sprite, size, pivot, shadow, facesCamera), (), ())

private:
    RasterState _rasterState;
};

/// A sprite in the object's xz plane, with its top edge towards +z.
class Floor : public Renderer {
public:
    Floor() { order = -1; }
    std::shared_ptr<const Sprite> sprite;
    vec2 size{1}; // in world units

    Bounds bounds() const override;
    void Draw(Painter& painter, const mat4& toWorld) override;
    BOOST_DESCRIBE_CLASS(Floor, (Renderer), (sprite, size), (), ())

private:
    RasterState _rasterState;
};

/// A full-screen background with slight parallax.
class Backdrop : public Renderer {
public:
    Backdrop() { order = -1000; }
    std::shared_ptr<const Sprite> sprite;
    float horizon = 0.7f; // height of the horizon in the sprite, 0 to 1; aligned with the scene's
    void Draw(Painter& painter, const mat4& toWorld) override;
    BOOST_DESCRIBE_CLASS(Backdrop, (Renderer), (sprite, horizon), (), ())

private:
    RasterState _rasterState;
};

} // namespace Engine
