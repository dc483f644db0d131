#pragma once
#include "common/json/Describe.h"
#include "engine/stage/Camera.h"
#include <span>

namespace Engine {

class Painter;

/// Draws the graphics of its object's descendants. When disabled, they are hidden and receive no input, but stay
/// active.
class Canvas : public Component {
public:
    enum class Mode {
        Overlay, // on top of everything; world positions are screen pixels
        Camera,  // in front of a camera, filling its view
        Scene    // placed in the scene like any other object, and sorted with its renderers
    };
    DESCRIBE_NESTED_ENUM(Mode, Overlay, Camera, Scene)

    Mode mode = Mode::Overlay;
    int order = 0;                        // higher is on top
    vec2 referenceResolution{1920, 1080}; // the size that the content is designed for
    float match = 1;                      // scale to match the screen's width (0) or height (1)

    Ref<Camera> camera; // absent: the main camera

    /// Whether it is active and not below another canvas, which would draw its graphics.
    bool IsRoot() const;
    /// The camera that draws the canvas; absent in overlay mode.
    Ref<Camera> RenderCamera() const;
    /// Positions and sizes the object to fill the view. Does nothing in scene mode.
    void FitToScreen();
    /// Draws the canvas's own object or one of its descendants, with all children.
    void Draw(Painter& painter, const SceneObject& subtree) const;
    /// The objects whose graphics receive the pointer at a pixel, topmost first.
    std::vector<Ref<SceneObject>> HitTest(vec2 pixel) const;
    BOOST_DESCRIBE_CLASS(Canvas, (Component), (mode, order, referenceResolution, match, camera), (), ())

private:
    void Enabled() override;
    void Disabled() override;
};

/// All visible canvases, topmost first.
std::span<Canvas* const> CanvasesTopFirst();

/// Draws the canvases of a camera, or the overlay canvases if it is null. Those in the scene are left out.
void DrawCanvases(Painter& painter, const Camera* camera);

/// Where an object is on the screen, in pixels. One that is on no canvas is a point, as the main camera sees it.
Rect ScreenRectOf(const SceneObject& object);

/// Converts a pixel to a point on an object's rectangle, relative to its pivot. Pass no camera for overlay canvases.
vec2 ScreenToLocal(vec2 pixel, const Transform& rect, const Ref<Camera>& camera);

/// Clips the object's descendants to its rectangle.
class Mask : public Component {
public:
    vec2 margin{0}; // around the rectangle, for outlines and shadows
    BOOST_DESCRIBE_CLASS(Mask, (Component), (margin), (), ())
};

} // namespace Engine
