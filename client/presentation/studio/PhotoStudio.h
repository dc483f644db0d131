#pragma once
#include "client/foundation/objects/GameObjectPool.h"
#include "client/presentation/studio/PhotoStudioCamera.h"
#include "client/presentation/studio/PhotoStudioModelAnchor.h"
#include "client/presentation/studio/PhotoStudioType.h"

namespace Korvane::Client {

/// A small set far from every scene, whose camera renders models into a texture. Screens use it through a
/// `PhotoStudioView`.
class PhotoStudio : public Component, public IPoolable {
public:
    PhotoStudioType Type() const { return _type; }
    PhotoStudioCamera& Camera() const { return *_camera; }

    /// Called once, when the pool creates the instance.
    void Initialize();

    /// The studio owns the model from now on, and destroys the one it replaces. Throws if there is no such anchor.
    void AttachModel(Component& model, std::size_t anchorIndex);
    void SetPhotoModel(Component& model) { AttachModel(model, 0); }
    /// Model i goes to anchor i.
    void SetPhotoModels(const std::vector<Ref<Component>>& models);

    /// A hidden studio is neither updated nor drawn.
    void Show(bool value);

    /// Destroys the models and releases the render texture.
    void OnReturnedToPool() override;

    BOOST_DESCRIBE_CLASS(PhotoStudio, (Component), (), (), (_anchors, _camera, _type, _useHdr))

private:
    std::vector<Ref<PhotoStudioModelAnchor>> _anchors;
    Ref<PhotoStudioCamera> _camera;
    PhotoStudioType _type = PhotoStudioType::Hero;
    bool _useHdr = false;
};

} // namespace Korvane::Client
