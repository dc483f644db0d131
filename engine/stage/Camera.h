#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/stage/Ray.h"

namespace Engine {

class RenderTexture;

struct Lens {
    float fieldOfView = 60; // from bottom to top, in degrees
    float nearPlane = 0.3f, farPlane = 1000;
};
BOOST_DESCRIBE_STRUCT(Lens, (), (fieldOfView, nearPlane, farPlane))

/// Looks along the z axis of its object. Pixels count from the lower left corner of its picture.
class Camera : public Component {
public:
    enum class RenderType { Base, Overlay };
    DESCRIBE_NESTED_ENUM(RenderType, Base, Overlay)

    Lens lens;
    std::vector<std::string> layers;          // that it sees; none: all
    std::shared_ptr<RenderTexture> target;    // none: the screen. Copies have their own
    RenderType renderType = RenderType::Base; // an overlay is only drawn in the stack of another camera
    std::vector<Ref<Camera>> stack;           // drawn over its picture, in order

    /// The first active one whose object has the tag "MainCamera". It may change: take it anew for each use.
    static Ref<Camera> Main();

    bool Sees(const SceneObject& object) const;
    vec2 pixels() const; // of its picture
    float aspect() const { return pixels().x / pixels().y; }

    /// From the world to pixels: x and y are still to be divided by w, the depth.
    mat4 ToScreen() const;
    /// Pixels, and the depth; that is negative behind the camera.
    vec3 WorldToScreen(vec3 point) const;
    vec3 WorldToViewport(vec3 point) const; // from 0 to 1 instead of pixels
    vec3 ScreenToWorld(vec3 pixelAndDepth) const;
    Ray ScreenRay(vec2 pixel) const;
    Ray ViewportRay(vec2 point) const { return ScreenRay(point * pixels()); }

    BOOST_DESCRIBE_CLASS(Camera, (Component), (lens, layers, renderType, stack), (), ())
};

} // namespace Engine
