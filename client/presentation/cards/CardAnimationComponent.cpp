/*
 * Drives the card's timelines through one director, so that starting one replaces another. Use and
 * die restart from a stop; lock and unlock leave a running timeline of their own alone.
 */
#include "client/presentation/cards/CardAnimationComponent.h"
#include "client/foundation/tasks/TaskHelper.h"

namespace Korvane::Client {

Task<> CardAnimationComponent::Play(const std::shared_ptr<const Timeline>& timeline) {
    _playableDirector->Stop();
    _playableDirector->timeline = timeline;
    return PlayAsync(*_playableDirector);
}

void CardAnimationComponent::PlayOnce(const std::shared_ptr<const Timeline>& timeline) {
    if (!_playableDirector->playing() || _playableDirector->timeline != timeline) _playableDirector->Play(timeline);
}

void CardAnimationComponent::SkipToLockState(bool isLocked) {
    const auto& timeline = isLocked ? *_cardLockAnimation : *_cardUnlockAnimation;
    _playableDirector->Stop();
    // Applying the timeline at its full length gives the final pose without playing it.
    _playableDirector->Apply(timeline, timeline.length);
}

} // namespace Korvane::Client
