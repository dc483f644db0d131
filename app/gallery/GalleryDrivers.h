#pragma once
#include "engine/scene/SceneObject.h"

namespace Korvane {
using namespace Engine;

/// Hands the renderers below its object to the `SetInstancedCardProperties` on it, and passes an animated state on.
class GalleryCard : public Component {
public:
    float brightness = 1, grayscale = 0;
    BOOST_DESCRIBE_CLASS(GalleryCard, (Component), (brightness, grayscale), (), ())

private:
    void Started() override;
    void LateUpdated() override;
};

/// Plays the `SetAnimation`s below its object one after another, without end.
class GalleryAnimationLoop : public Component {
public:
    double interval = 2;
    BOOST_DESCRIBE_CLASS(GalleryAnimationLoop, (Component), (interval), (), ())

private:
    void Started() override { Start(Loop()); }
    Routine Loop();
};

} // namespace Korvane
