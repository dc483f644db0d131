#pragma once
#include "client/presentation/studio/PhotoStudioType.h"
#include "engine/scene/SceneObject.h"

namespace Engine {
class RawImage;
}

namespace Korvane::Client {
using namespace Engine;

class PhotoStudio;
class PhotoStudioService;

/// Shows a studio's picture on a screen. `Initialize` takes the studio and hides the view; `Set` shows it again.
/// `Terminate`, or the view's destruction, returns the studio and so destroys its models.
class PhotoStudioView : public Component {
public:
    void Construct(PhotoStudioService& studios) { _photoStudioService = &studios; }
    /// Absent before `Initialize` and after `Terminate`.
    const Ref<Client::PhotoStudio>& PhotoStudio() const { return _photoStudio; }

    void Initialize(PhotoStudioType studioType);
    void Terminate();

    /// The studio owns the models from now on.
    void Set(Component& model);
    void Set(const std::vector<Ref<Component>>& models);
    void Show(bool value);

    BOOST_DESCRIBE_CLASS(PhotoStudioView, (Component), (), (), (_image))

private:
    void Enabled() override;
    void Disabled() override;
    void Destroyed() override { Terminate(); }
    /// Gives the picture a pixel for each unit of the image.
    void SetRenderTexture();

    Ref<RawImage> _image;
    Ref<Client::PhotoStudio> _photoStudio;
    PhotoStudioService* _photoStudioService = nullptr;
    Subscription _drawingBegins;
};

} // namespace Korvane::Client
