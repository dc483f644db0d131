#pragma once
#include "engine/render/Renderer.h"

namespace Engine {

/// A sprite that stands upright in the scene, with its foot on its object's place, and always faces the camera. It is
/// mirrored when its object's back is turned. Its shadow stays on the ground of its parent when it jumps.
class Billboard : public Renderer {
public:
    std::shared_ptr<const Sprite> sprite;
    vec2 size{1};        // in the world
    float shadow = 0.9f; // its width, as a part of the sprite's
    Color cover{1, 1, 1, 0};

    Bounds bounds() const override;
    void DrawShadow(Painter& painter) override;
    void Draw(Painter& painter) override;
    BOOST_DESCRIBE_CLASS(Billboard, (Renderer), (sprite, size, shadow, cover), (), ())

private:
    Coating _coating;
    Shown _shade;
};

/// A sprite that lies on the ground, its left side towards its object's left and its upper side ahead.
class Floor : public Renderer {
public:
    Floor() { order = -1; }
    std::shared_ptr<const Sprite> sprite;
    vec2 size{1}; // in the world
    void Draw(Painter& painter) override;
    BOOST_DESCRIBE_CLASS(Floor, (Renderer), (sprite, size), (), ())

private:
    Coating _coating;
};

/// A picture behind everything that gives way a little to the camera.
class Backdrop : public Renderer {
public:
    Backdrop() { order = -1000; }
    std::shared_ptr<const Sprite> sprite;
    float horizon = 0.7f; // where the picture has its own, from below: it stays with that of the scene
    void Draw(Painter& painter) override;
    BOOST_DESCRIBE_CLASS(Backdrop, (Renderer), (sprite, horizon), (), ())

private:
    Coating _coating;
};

} // namespace Engine
