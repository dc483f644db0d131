#pragma once
#include "engine/animation/animator/Animator.h"
#include "engine/animation/timeline/TimelinePlayer.h"

/// Components that keep identical props and figures from moving in step.
namespace Korvane::Client {
using namespace Engine;

/// Plays random animations one after another; the first begins at a random time.
class AnimationForProps : public Component {
public:
    const Timeline& GetRandomAnimationClip() const;
    void PlayAnimation(const Timeline& clip, float offset);
    BOOST_DESCRIBE_CLASS(AnimationForProps, (Component), (), (), (_animations, _offsetThreshold, _animation))

private:
    void Started() override;
    void Updated() override;

    std::vector<std::shared_ptr<const Timeline>> _animations; // their names must differ
    float _offsetThreshold = 0.5f;                            // the latest start of the first one, in seconds
    Ref<ClipAnimation> _animation;
    std::string _currentAnimationClip;
};

/// Sets the parameter "RandomCycleOffset" to a value from 0 to 1 when the animator enters the state.
struct SetRandomCycleOffset : StateBehaviour {
    void Entered(Animator& animator) const override;
    BOOST_DESCRIBE_CLASS(SetRandomCycleOffset, (StateBehaviour), (), (), ())
};

/// Every one to six frames, sets "RandomNumber" to a value from 0 to 1 on the animators at and below its object that
/// read it.
class SetRandomNumberOnAnimator : public Component {
    void Started() override;
    void Updated() override;

    std::vector<Ref<Animator>> _animators;
    int _framesToWait = 0;
    BOOST_DESCRIBE_CLASS(SetRandomNumberOnAnimator, (Component), (), (), (_framesToWait))
};

/// Sets its object's static flag when it is created.
class ToggleStaticAtRuntime : public Component {
    void Created() override { object().isStatic = _shouldBeStatic; }
    bool _shouldBeStatic = false;
    BOOST_DESCRIBE_CLASS(ToggleStaticAtRuntime, (Component), (), (), (_shouldBeStatic))
};

} // namespace Korvane::Client
