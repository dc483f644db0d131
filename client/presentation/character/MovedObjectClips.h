#pragma once
#include "client/presentation/character/CharacterClip.h"
#include "client/presentation/motion/TimelineMovedObject.h"

/// Clips that give a `TimelineMovedObject` its pose; their `value` is how closely it follows.
namespace Korvane::Client {

/// Carries the object to just short of the character's target locator.
struct MoveObjectToOtherCharacterBehaviour : CharacterClipBehaviour {
    Ref<TimelineMovedObject> _affectedObject;
    float _distanceToTarget = 0;
    bool _zeroTransformWhenUnaffected = false;
    float value = 0, rotate = 0;
    vec3 additionalPosition{0};
    void Apply(CharacterView& view) override;
    BOOST_DESCRIBE_CLASS(MoveObjectToOtherCharacterBehaviour, (CharacterClipBehaviour),
                         (value, rotate, additionalPosition), (), ())
};

struct MoveObjectToOtherCharacterAsset : CharacterClipAssetOf<MoveObjectToOtherCharacterBehaviour> {
    Exposed<TimelineMovedObject> target;
    float DistanceToTarget = 0;
    bool ZeroTranformWhenUnaffected = false; // while `value` is 0, the object rests at its parent's origin
    void Prepare(MoveObjectToOtherCharacterBehaviour& copy, const ClipContext& context) const override;
    BOOST_DESCRIBE_CLASS(MoveObjectToOtherCharacterAsset, (CharacterClipAssetOf),
                         (target, DistanceToTarget, ZeroTranformWhenUnaffected), (), ())
};

/// Makes the object copy a controller that the timeline animates.
struct TimelineControlledObjectBehaviour : ClipBehaviour {
    Ref<TimelineMovedObject> _affectedObject;
    Ref<SceneObject> _controller;
    float value = 0;
    void Updated(double, double) override;
    BOOST_DESCRIBE_CLASS(TimelineControlledObjectBehaviour, (ClipBehaviour), (value), (), ())
};

struct TimelineControlledObjectAsset : ClipAssetOf<TimelineControlledObjectBehaviour> {
    Exposed<TimelineMovedObject> target;
    Exposed<> controlObject;
    void Prepare(TimelineControlledObjectBehaviour& copy, const ClipContext& context) const override;
    BOOST_DESCRIBE_CLASS(TimelineControlledObjectAsset, (ClipAssetOf), (target, controlObject), (), ())
};

} // namespace Korvane::Client
