#pragma once
#include "engine/animation/timeline/TimelinePlayer.h"

namespace Korvane::Client {
using namespace Engine;

/// Plays a card's own timelines, one at a time.
class CardAnimationComponent : public Component {
public:
    /// Both complete when the timeline ends.
    Task<> PlayUseAnimation() { return Play(_cardUseAnimation); }
    Task<> PlayDieAnimation() { return Play(_cardDieAnimation); }
    /// Neither restarts while it is playing.
    void PlayLockAnimation() { PlayOnce(_cardLockAnimation); }
    void PlayUnlockAnimation() { PlayOnce(_cardUnlockAnimation); }
    /// Stops playing, and shows the card as it is after the lock or the unlock timeline.
    void SkipToLockState(bool isLocked);
    BOOST_DESCRIBE_CLASS(CardAnimationComponent, (Component), (), (),
                         (_playableDirector, _cardUseAnimation, _cardDieAnimation, _cardLockAnimation,
                          _cardUnlockAnimation))

private:
    Task<> Play(const std::shared_ptr<const Timeline>& timeline);
    void PlayOnce(const std::shared_ptr<const Timeline>& timeline);

    Ref<TimelinePlayer> _playableDirector;
    std::shared_ptr<const Timeline> _cardUseAnimation, _cardDieAnimation, _cardLockAnimation, _cardUnlockAnimation;
};

} // namespace Korvane::Client
