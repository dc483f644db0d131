/*
 * Moves several card views with tweens, or a merge with a timeline, and hands back a task that the
 * deck view's queue can await before its next step.
 */
#include "client/combat/hud/hand/DeckAnimationComponent.h"
#include "client/foundation/tasks/TaskHelper.h"
#include "client/presentation/cards/CardView.h"

namespace Korvane::Client {

static constexpr double CardSlideSeconds = 0.25, CardSweepSeconds = 0.3, CardSweepStagger = 0.03;
static constexpr float CardSweepAngle = -25;

Task<> DeckAnimationComponent::PlayTweenAnimation(CardViews cards, std::vector<vec3> positions) {
    std::vector<Task<>> slides;
    for (std::size_t i = 0; i < cards.size(); ++i) {
        auto& card = cards[i]->object();
        // An older slide must stop first, or it would pull the card away even from the right
        // place.
        KillTweens(card);
        if (card.position == positions[i]) continue;
        slides.push_back(
            Tween::To(card, &Transform::position, positions[i], CardSlideSeconds, {.ease = Ease::OutCubic}).Ended());
    }
    // The slides already run side by side, so awaiting them in turn takes about 0.25 seconds in
    // total, not per card.
    for (const auto& slide : slides) co_await slide;
}

Task<> DeckAnimationComponent::PlayMergeAnimation(CardView& left, CardView& right, CardView& merged) {
    for (std::size_t track = 0; auto* card : {&left, &right, &merged})
        _playableDirector->Bind(*_cardMergeAnimation->tracks.at(track++), card->object());
    _playableDirector->timeline = _cardMergeAnimation;
    _playableDirector->Apply(*_cardMergeAnimation, 0);
    return PlayAsync(*_playableDirector);
}

Task<> DeckAnimationComponent::PlaySweepAnimation(CardViews cards, float distance) {
    Tween last;
    for (int i = 0; const auto& card : cards) {
        const TweenOptions options{.ease = Ease::InCubic, .delay = i++ * CardSweepStagger};
        Tween::To(card->object(), SubField{&Transform::angles, &vec3::z}, CardSweepAngle, CardSweepSeconds, options);
        // The third card starts after 0.06 seconds and ends at 0.36. The last one has the longest
        // delay, so its end is the end of the sweep.
        last = Tween::To(card->object(), SubField{&Transform::position, &vec3::x}, distance, CardSweepSeconds, options);
    }
    co_await last.Ended();
}

} // namespace Korvane::Client
