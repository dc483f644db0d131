/*
 * Draws random clips, offsets and numbers for props and animators. The clip component remembers
 * its current clip by name and draws another once that has stopped; the number component gathers
 * its animators at the start and writes to them whenever its countdown runs out.
 */
#include "client/presentation/props/PropAnimation.h"
#include "engine/math/VisualRandom.h"

namespace Korvane::Client {

constexpr const char* RandomNumberParameter = "RandomNumber";

const Timeline& AnimationForProps::GetRandomAnimationClip() const {
    // The upper bound is excluded. The list must not be empty, or `at` throws.
    return *_animations.at(VisualRandom::Between(0, int(_animations.size())));
}

void AnimationForProps::PlayAnimation(const Timeline& clip, float offset) {
    _currentAnimationClip = clip.name;
    _animation->Play(clip.name, offset);
}

void AnimationForProps::Started() {
    if (_animations.empty()) return SetEnabled(false);
    // `PlayAnimation` refers to clips by name, so the player has to hold them first.
    std::ranges::copy(_animations, std::back_inserter(_animation->animations));
    const auto& clip = GetRandomAnimationClip();
    PlayAnimation(clip, VisualRandom::Between(0.f, _offsetThreshold));
}

void AnimationForProps::Updated() {
    if (!_animation->IsPlaying(_currentAnimationClip)) PlayAnimation(GetRandomAnimationClip(), 0);
}

void SetRandomCycleOffset::Entered(Animator& animator) const {
    animator.SetFloat("RandomCycleOffset", VisualRandom::Between(0.f, 1.f));
}

void SetRandomNumberOnAnimator::Started() {
    _animators = object().GetAllInChildren<Animator>();
    // Leaves only animators whose controller has the parameter, so that the updates need not check
    // again.
    std::erase_if(_animators, [](const auto& animator) {
        return !animator->controller ||
               std::ranges::count(animator->controller->Parameters(), RandomNumberParameter) == 0;
    });
}

void SetRandomNumberOnAnimator::Updated() {
    constexpr int MostFramesToWait = 5;
    // A count of 2 skips two updates and acts in the third; 0 acts in the next one.
    if (_framesToWait-- > 0) return;
    for (const auto& animator : _animators)
        if (animator && animator->object().ActiveInScene())
            animator->SetFloat(RandomNumberParameter, VisualRandom::Between(0.f, 1.f));
    _framesToWait = VisualRandom::Between(0, MostFramesToWait + 1);
}

} // namespace Korvane::Client
