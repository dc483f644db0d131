#pragma once
#include "common/json/Describe.h"
#include "engine/scene/SceneObject.h"

namespace Engine {

class Painter;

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

    /// Gives its object the place and size of the screen.
    void Fill();
    void Draw(Painter& painter);
    BOOST_DESCRIBE_CLASS(Canvas, (Component), (mode, order, reference, match), (), ())
};

/// Cuts off what lies below its object and outside of its rectangle.
class Mask : public Component {
    BOOST_DESCRIBE_CLASS(Mask, (Component), (), (), ())
};

} // namespace Engine
