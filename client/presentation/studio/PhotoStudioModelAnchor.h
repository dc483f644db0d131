#pragma once
#include "engine/scene/SceneObject.h"

namespace Korvane::Client {
using namespace Engine;

/// Poses or frames the models that arrive on an anchor.
class PhotoStudioModelManipulatorBase : public Component {
public:
    /// Called once for each studio instance.
    virtual void Initialize() {}
    virtual void Terminate() {}
    virtual void OnShow(bool) {}
    virtual void OnModelAttached(Component&) {}
    BOOST_DESCRIBE_CLASS(PhotoStudioModelManipulatorBase, (Component), (), (), ())
};

/// The place of one model in a studio. It owns the model that is attached to it.
class PhotoStudioModelAnchor : public Component {
public:
    void Initialize();
    void Terminate();
    void Show(bool value);

    /// Replaces the current model. The new one keeps its local transform and takes the anchor's layer.
    void AttachModel(Component& model);
    /// Destroys the current model, if there is one.
    void ClearAttachedModel();

    BOOST_DESCRIBE_CLASS(PhotoStudioModelAnchor, (Component), (), (), (_anchor, _manipulators))

private:
    Ref<SceneObject> _anchor; // the model's parent; absent: this object
    std::vector<Ref<PhotoStudioModelManipulatorBase>> _manipulators;
    Ref<Component> _attachedModel;
};

} // namespace Korvane::Client
