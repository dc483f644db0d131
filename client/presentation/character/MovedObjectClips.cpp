/*
 * Feeds a `TimelineMovedObject` a pose and a blend weight in every frame of a clip. The assets
 * resolve scene references into the behaviour's copy in `Prepare`, and the behaviour then uses
 * only that copy. One clip computes the pose from the character and its target, the other reads it
 * from a controller object.
 */
#include "client/presentation/character/MovedObjectClips.h"
#include "engine/math/Vectors.h"

namespace Korvane::Client {

void MoveObjectToOtherCharacterAsset::Prepare(MoveObjectToOtherCharacterBehaviour& copy,
                                              const ClipContext& context) const {
    // The base call finds the character view; without it `Apply` would never run.
    CharacterClipAssetOf::Prepare(copy, context);
    copy._affectedObject = context.Resolve(target);
    copy._distanceToTarget = DistanceToTarget;
    copy._zeroTransformWhenUnaffected = ZeroTranformWhenUnaffected;
}

void MoveObjectToOtherCharacterBehaviour::Apply(CharacterView& view) {
    if (!_affectedObject) return;
    const vec3 target = view.Locators().TargetLocator->object().WorldPosition();
    // Points from the target back to the character, so the distance is kept on the character's
    // side: with the target at 0, the character at 10 and a distance of 2, the object goes to 2.
    const vec3 direction = Normalized(view.object().WorldPosition() - target);
    _affectedObject->SetTimeLineObjectValues(target + direction * _distanceToTarget + additionalPosition,
                                             Slerp(quat(1, 0, 0, 0), LookRotation(direction), rotate));
    _affectedObject->SetLerp(value);
    // Comes last, so that it overrides the pose given above. These are local values, hence the
    // parent's origin.
    if (value <= 0 && _zeroTransformWhenUnaffected)
        _affectedObject->object().position = _affectedObject->object().angles = vec3(0);
}

void TimelineControlledObjectAsset::Prepare(TimelineControlledObjectBehaviour& copy, const ClipContext& context) const {
    copy._affectedObject = context.Resolve(target);
    copy._controller = context.Resolve(controlObject);
}

void TimelineControlledObjectBehaviour::Updated(double, double) {
    if (!_affectedObject || !_controller) return;
    // Position and rotation are in world space, but the scale is the controller's local one.
    _affectedObject->SetTimeLineObjectValues(_controller->WorldPosition(), _controller->WorldRotation(),
                                             _controller->scale);
    _affectedObject->SetLerp(value);
}

} // namespace Korvane::Client
