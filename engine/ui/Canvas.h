#pragma once
#include "common/json/Describe.h"
#include "engine/render/Painter.h"
#include "engine/stage/Camera.h"

namespace Engine {

/// Shows the graphics below its object. Switched off, it hides them and takes them out of the input; they stay active
/// all the same.
class Canvas : public Component {
public:
    enum class Mode {
        Overlay, // over everything: a position in the world is a pixel of the screen
        Camera,  // in front of a camera, filling its view
        Scene    // stands in the scene like any other object
    };
    DESCRIBE_NESTED_ENUM(Mode, Overlay, Camera, Scene)

    Mode mode = Mode::Overlay;
    int order = 0;              // higher ones lie on top
    vec2 reference{1920, 1080}; // the size for which its content is made
    float match = 1;            // what of that fills the screen: 0 its width, 1 its height

    Ref<Camera> camera; // none: the main one

    /// Who sees it; nobody needs to where it lies over everything.
    Ref<Camera> SeenBy() const;
    /// Gives its object the place and the size of the picture, unless it stands in the scene.
    void Fill();
    /// Its own object, or a part of what lies below it.
    void Draw(Painter& painter, const SceneObject& part) const;
    /// The objects whose graphics take the pointer there, the topmost first.
    std::vector<Ref<SceneObject>> Under(vec2 pixel) const;
    BOOST_DESCRIBE_CLASS(Canvas, (Component), (mode, order, reference, match, camera), (), ())
};

/// All that can be seen, the uppermost first.
std::span<Canvas* const> CanvasesFromTop();

/// Draws the canvases that this camera sees, or those that lie over everything.
void DrawCanvases(Painter& painter, const Camera* camera);

/// The point of an object's rectangle under a pixel, from its pivot, as a camera sees it or, without one, as it lies
/// over everything.
vec2 PointUnder(vec2 pixel, const Transform& rect, const Ref<Camera>& camera);

/// Cuts off what lies below its object and outside of its rectangle.
class Mask : public Component {
    BOOST_DESCRIBE_CLASS(Mask, (Component), (), (), ())
};

} // namespace Engine
