#pragma once
#include "engine/render/Material.h"
#include "engine/scene/SceneObject.h"
#include "engine/stage/Ray.h"

namespace Engine {

struct Lens {
    float fieldOfView = 60; // vertical, in degrees
    float nearPlane = 0.3f, farPlane = 1000;
    /// The picture's height in the canvas units of the sprites' outlines. A close-up takes less, so that they grow.
    float referenceHeight = 1080;
};
BOOST_DESCRIBE_STRUCT(Lens, (), (fieldOfView, nearPlane, farPlane, referenceHeight))

/// A perspective camera that looks along its object's z axis. Pixel coordinates start at the lower left corner.
class Camera : public Component {
public:
    enum class RenderType { Base, Overlay };
    DESCRIBE_NESTED_ENUM(RenderType, Base, Overlay)

    Lens lens;
    std::vector<std::string> layers;          // visible layers; empty: all
    std::shared_ptr<RenderTexture> target;    // null: the screen. Not copied with the object
    RenderType renderType = RenderType::Base; // an overlay is only drawn in the stack of another camera
    std::vector<Ref<Camera>> stack;           // overlay cameras, drawn on top in order
    ShaderValues values;                      // for everything it draws; they override the global values
    bool isolated = false;                    // ignores the global shader values and the scene's atmosphere

    /// The first active camera whose object has the tag "MainCamera". It may change, so do not cache it.
    static Ref<Camera> Main();

    bool CanSee(const SceneObject& object) const;
    vec2 pixelSize() const; // of its render target
    float aspect() const { return pixelSize().x / pixelSize().y; }

    /// Maps world space to pixels; divide x and y by w, the depth.
    mat4 WorldToScreenMatrix() const;
    /// Returns pixels and depth. The depth is negative behind the camera.
    vec3 WorldToScreen(vec3 point) const;
    vec3 WorldToViewport(vec3 point) const; // from 0 to 1 instead of pixels
    vec3 ScreenToWorld(vec3 pixelAndDepth) const;
    Ray ScreenRay(vec2 pixel) const;
    Ray ViewportRay(vec2 point) const { return ScreenRay(point * pixelSize()); }

    BOOST_DESCRIBE_CLASS(Camera, (Component), (lens, layers, renderType, stack, values, isolated), (), ())

protected:
    void Enabled() override;
    void Disabled() override;
};

} // namespace Engine
