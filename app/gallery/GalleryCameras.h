#pragma once
#include "engine/stage/Camera.h"

namespace Korvane {
using namespace Engine;

/// Shows a camera's picture in the raw image on its object.
class GalleryCameraView : public Component {
public:
    Ref<Camera> camera;
    void Show(Camera& shown) const;
    BOOST_DESCRIBE_CLASS(GalleryCameraView, (Component), (camera), (), ())

private:
    void Created() override;
};

/// Builds the environment that the `CustomTemplateEnvironmentLoader` on its object names, and shows it in a view.
class GalleryEnvironment : public Component {
public:
    Ref<GalleryCameraView> view;
    BOOST_DESCRIBE_CLASS(GalleryEnvironment, (Component), (view), (), ())

private:
    void Started() override;
};

} // namespace Korvane
