/*
 * Holds one model at a time under a parent object and passes each event on to the manipulators.
 */
#include "client/presentation/studio/PhotoStudioModelAnchor.h"
#include "client/foundation/objects/SceneObjectExtensions.h"

namespace Korvane::Client {

void PhotoStudioModelAnchor::Initialize() {
    // Without a configured parent, models hang under this object.
    if (!_anchor) _anchor = object();
    for (const auto& manipulator : _manipulators) manipulator->Initialize();
}

void PhotoStudioModelAnchor::Terminate() {
    for (const auto& manipulator : _manipulators) manipulator->Terminate();
}

void PhotoStudioModelAnchor::Show(bool value) {
    for (const auto& manipulator : _manipulators) manipulator->OnShow(value);
}

void PhotoStudioModelAnchor::AttachModel(Component& model) {
    // Must come before the clearing, which would destroy the very model being attached.
    if (_attachedModel.get() == &model) return;
    ClearAttachedModel();
    model.object().SetParent(_anchor);
    SetLayerInChildren(model.object(), object().Layer());
    _attachedModel = model;
    // Manipulators run last, so they find the model already parented and on its layer.
    for (const auto& manipulator : _manipulators) manipulator->OnModelAttached(model);
}

void PhotoStudioModelAnchor::ClearAttachedModel() {
    if (const auto model = std::exchange(_attachedModel, {})) model->object().Destroy();
}

} // namespace Korvane::Client
