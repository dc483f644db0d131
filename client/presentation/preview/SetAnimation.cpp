/*
 * Fires an animator trigger named after the chosen animation.
 */
#include "client/presentation/preview/SetAnimation.h"
#include "engine/animation/animator/Animator.h"

namespace Korvane::Client {

void SetAnimation::Updated() {
    // Reading the flag also clears it, so the next update does not fire again.
    if (!std::exchange(Play, false)) return;
    // A number outside the enum falls back to "BuffTrigger".
    const bool isKnown = anim >= Animation::Hurt && anim <= Animation::Revive;
    model->Get<Animator>()->SetTrigger(std::string(NameOf(isKnown ? anim : Animation::Buff)) + "Trigger");
}

} // namespace Korvane::Client
