#pragma once
#include "engine/animation/timeline/Timeline.h"

/// Clips that move the object of their timeline player.
namespace Korvane::Client {
using namespace Engine;

/// Eases one vector of the owner's transform to `_target`, by the clip's own time.
struct EasedTweenAsset : ClipAsset {
    vec3 _original{0}, _target{0};
    Ease _easingFunction = DefaultEase;
    Curve _customEasingFunction; // used instead if it has more than one key
    BOOST_DESCRIBE_CLASS(EasedTweenAsset, (ClipAsset), (_original, _target, _easingFunction, _customEasingFunction), (),
                         ())

protected:
    /// A relative tween starts from the value that the owner has then, instead of `_original`.
    std::unique_ptr<ClipBehaviour> MakeTween(SceneObject& owner, vec3 Transform::* field, bool isRelative) const;
};

struct TweenLocalPositionAsset : EasedTweenAsset {
    bool _isRelativePosition = false;
    std::unique_ptr<ClipBehaviour> Make(const ClipContext& context) const override {
        return MakeTween(context.owner, &Transform::position, _isRelativePosition);
    }
    BOOST_DESCRIBE_CLASS(TweenLocalPositionAsset, (EasedTweenAsset), (_isRelativePosition), (), ())
};

struct TweenScaleAsset : EasedTweenAsset {
    bool _isRelativeScale = false;
    std::unique_ptr<ClipBehaviour> Make(const ClipContext& context) const override {
        return MakeTween(context.owner, &Transform::scale, _isRelativeScale);
    }
    BOOST_DESCRIBE_CLASS(TweenScaleAsset, (EasedTweenAsset), (_isRelativeScale), (), ())
};

/// Sets the chosen parts of the owner's pose once, when the clip starts.
struct TweenStartAsset : ClipAsset {
    bool _setLocalPosition = false, _setPosition = false, _setRotation = false, _setScale = false;
    vec3 _localPosition{0}, _position{0}, _rotation{0}, _scale{1};
    std::unique_ptr<ClipBehaviour> Make(const ClipContext& context) const override;
    BOOST_DESCRIBE_CLASS(TweenStartAsset, (ClipAsset),
                         (_setLocalPosition, _setPosition, _setRotation, _setScale, _localPosition, _position,
                          _rotation, _scale),
                         (), ())
};

} // namespace Korvane::Client
