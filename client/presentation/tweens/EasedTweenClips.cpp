/*
 * Moves the timeline player's object, either by easing one vector over the clip or by setting its
 * pose once at the start. MakeTween fills in a behaviour from the asset, and its start value is
 * settled only in Started.
 */
#include "client/presentation/tweens/EasedTweenClips.h"
#include "engine/animation/timeline/Signals.h"

namespace Korvane::Client {
namespace {

struct EasedTweenBehaviour : ClipBehaviour {
    Ref<SceneObject> owner;
    // A member pointer lets the same behaviour drive position or scale.
    vec3 Transform::* field = nullptr;
    std::optional<vec3> original;
    vec3 from{0}, target{0};
    Easing easing;

    // A relative tween has no `original`, so it reads the field now and picks up changes made
    // since the behaviour was built.
    void Started() override { from = original.value_or((*owner).*field); }
    // The end test comes first, so the tween lands exactly on the target and a zero duration is
    // never divided by. Before that the easing may overshoot: an eased 1.1 from 0 to 10 gives 11.
    void Updated(double time, double duration) override {
        (*owner).*field =
            time >= duration ? target : LerpUnclamped(from, target, easing.At(float(time / duration), duration));
    }
};

} // namespace

std::unique_ptr<ClipBehaviour> EasedTweenAsset::MakeTween(SceneObject& owner, vec3 Transform::* field,
                                                          bool isRelative) const {
    auto tween = std::make_unique<EasedTweenBehaviour>();
    tween->owner = owner;
    tween->field = field;
    if (!isRelative) tween->original = _original;
    tween->target = _target;
    tween->easing = _customEasingFunction.keys.size() > 1 ? Easing(_customEasingFunction) : Easing(_easingFunction);
    return tween;
}

std::unique_ptr<ClipBehaviour> TweenStartAsset::Make(const ClipContext& context) const {
    return std::make_unique<InstantBehaviour>([this, owner = Ref<SceneObject>(context.owner)] {
        if (_setLocalPosition) owner->SetLocalPosition(_localPosition);
        // Runs after the local position, so the world position wins if both are chosen.
        if (_setPosition) owner->SetWorldPosition(_position);
        if (_setRotation) owner->SetWorldRotation(FromAngles(_rotation));
        if (_setScale) owner->scale = _scale;
    });
}

} // namespace Korvane::Client
