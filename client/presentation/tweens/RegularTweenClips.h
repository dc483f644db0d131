#pragma once
#include "client/presentation/tweens/IClipAssetWithExposedReferences.h"
#include "engine/animation/timeline/Timeline.h"

/// Clips that blend a bound object between two others by their animated `value`. They do nothing while one of their
/// objects is absent.
namespace Korvane::Client {
using namespace Engine;

/// Turns the object from a neutral rotation to looking at the target.
struct LookAtPositionBehaviour : ClipBehaviour {
    Ref<SceneObject> _targetPosition, _neutralRotation, _affectedObject;
    float value = 0;
    void Updated(double, double) override;
    BOOST_DESCRIBE_CLASS(LookAtPositionBehaviour, (ClipBehaviour), (value), (), ())
};

struct LookAtPositionAsset : ClipAssetOf<LookAtPositionBehaviour> {
    Exposed<> affectedObject, target, neutralRotationObject;
    void Prepare(LookAtPositionBehaviour& copy, const ClipContext& context) const override;
    BOOST_DESCRIBE_CLASS(LookAtPositionAsset, (ClipAssetOf), (affectedObject, target, neutralRotationObject), (), ())
};

/// Moves the object under the target parent while `active`, else under the original one. It keeps its world pose.
struct ParentConstraintBehaviour : ClipBehaviour {
    Ref<SceneObject> _affectedObject, _originalParent, _targetParent;
    bool active = false;
    void Updated(double, double) override;
    BOOST_DESCRIBE_CLASS(ParentConstraintBehaviour, (ClipBehaviour), (active), (), ())
};

struct ParentConstraintAsset : ClipAssetOf<ParentConstraintBehaviour> {
    Exposed<> affectedObject, originalParent, targetParent;
    void Prepare(ParentConstraintBehaviour& copy, const ClipContext& context) const override;
    BOOST_DESCRIBE_CLASS(ParentConstraintAsset, (ClipAssetOf), (affectedObject, originalParent, targetParent), (), ())
};

struct TweenPositionBehaviour : ClipBehaviour {
    Ref<SceneObject> _originalPosition, _targetPosition, _affectedObject;
    float value = 0;
    bool blendsWholeTransform = false;
    void Updated(double, double) override;
    BOOST_DESCRIBE_CLASS(TweenPositionBehaviour, (ClipBehaviour), (value), (), ())
};

/// Blends the world position.
struct TweenPositionAsset : ClipAssetOf<TweenPositionBehaviour>, IClipAssetWithExposedReferences {
    Exposed<> affectedObject, originalPosition, targetPosition;
    void Prepare(TweenPositionBehaviour& copy, const ClipContext& context) const override;
    std::vector<std::string> GetExposedReferencesNames() const override;
    BOOST_DESCRIBE_CLASS(TweenPositionAsset, (ClipAssetOf), (affectedObject, originalPosition, targetPosition), (), ())
};

/// Also blends the world rotation and the local scale.
struct TweenTransformAsset : TweenPositionAsset {
    TweenTransformAsset() { behaviour.blendsWholeTransform = true; }
    BOOST_DESCRIBE_CLASS(TweenTransformAsset, (TweenPositionAsset), (), (), ())
};

} // namespace Korvane::Client
