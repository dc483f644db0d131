#pragma once
#include "engine/animation/timeline/TimelinePlayer.h"

namespace Korvane::Client {
using namespace Engine;
class CardView;

/// The animations that involve several cards. Each task completes when its animation ends.
class DeckAnimationComponent : public Component {
public:
    using CardViews = std::vector<Ref<CardView>>;

    /// Slides each card to the position of its index. Takes no time if all are there.
    Task<> PlayTweenAnimation(CardViews cards, std::vector<vec3> positions);
    Task<> PlayMergeAnimation(CardView& left, CardView& right, CardView& merged);
    /// Sweeps the cards off to the right, that far.
    Task<> PlaySweepAnimation(CardViews cards, float distance);
    BOOST_DESCRIBE_CLASS(DeckAnimationComponent, (Component), (), (), (_playableDirector, _cardMergeAnimation))

private:
    Ref<TimelinePlayer> _playableDirector;
    std::shared_ptr<const Timeline> _cardMergeAnimation; // its first tracks move the left, the right and the new card
};

} // namespace Korvane::Client
