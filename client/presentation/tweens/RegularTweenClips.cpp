/*
 * Drives one object from other scene objects: aiming it, switching its parent or blending it
 * between two markers. Each Prepare resolves the asset's references into the behaviour copy, and
 * each Updated does nothing unless all three were found. Markers are read anew in every update, so
 * the result follows them if they move.
 */
#include "client/presentation/tweens/RegularTweenClips.h"

namespace Korvane::Client {

void LookAtPositionAsset::Prepare(LookAtPositionBehaviour& copy, const ClipContext& context) const {
    copy._affectedObject = context.Resolve(affectedObject);
    copy._targetPosition = context.Resolve(target);
    copy._neutralRotation = context.Resolve(neutralRotationObject);
}

void LookAtPositionBehaviour::Updated(double, double) {
    if (!_affectedObject || !_targetPosition || !_neutralRotation) return;
    const quat look = LookRotation(_targetPosition->WorldPosition() - _affectedObject->WorldPosition());
    // A `value` of 0 gives the neutral rotation and 1 faces the target fully; the object's own
    // current rotation plays no part, so updates do not accumulate.
    _affectedObject->SetWorldRotation(Lerp(_neutralRotation->WorldRotation(), look, value));
}

void ParentConstraintAsset::Prepare(ParentConstraintBehaviour& copy, const ClipContext& context) const {
    copy._affectedObject = context.Resolve(affectedObject);
    copy._originalParent = context.Resolve(originalParent);
    copy._targetParent = context.Resolve(targetParent);
}

void ParentConstraintBehaviour::Updated(double, double) {
    if (!_affectedObject || !_originalParent || !_targetParent) return;
    // `active` is looked at in each update, so the object can go back and forth between the
    // parents within one clip.
    const auto& parent = active ? _targetParent : _originalParent;
    // The parent is set only when it differs, which spares reparenting the object in every frame.
    if (_affectedObject->parent() != parent) _affectedObject->SetParent(parent, true);
}

void TweenPositionAsset::Prepare(TweenPositionBehaviour& copy, const ClipContext& context) const {
    copy._affectedObject = context.Resolve(affectedObject);
    copy._originalPosition = context.Resolve(originalPosition);
    copy._targetPosition = context.Resolve(targetPosition);
}

// Lists the names as stored in the asset, whether or not they can be resolved.
std::vector<std::string> TweenPositionAsset::GetExposedReferencesNames() const {
    return {affectedObject.name, originalPosition.name, targetPosition.name};
}

void TweenPositionBehaviour::Updated(double, double) {
    if (!_affectedObject || !_originalPosition || !_targetPosition) return;
    const auto &from = *_originalPosition, &to = *_targetPosition;
    // The blend runs between the two markers and not from where the object stands: at 0.25,
    // markers at x 0 and x 8 put it at x 2.
    _affectedObject->SetWorldPosition(Lerp(from.WorldPosition(), to.WorldPosition(), value));
    if (!blendsWholeTransform) return;
    _affectedObject->SetWorldRotation(Lerp(from.WorldRotation(), to.WorldRotation(), value));
    // Scale is blended from the markers' own fields, unlike position and rotation, which use world
    // values. Differently scaled parents therefore affect the visible size.
    _affectedObject->scale = Lerp(from.scale, to.scale, value);
}

} // namespace Korvane::Client
