/*
 * Places a bubble at its target anew each time drawing begins, and plays its entry and exit.
 * Closing runs as a routine, so the tutorial advances while the bubble is still leaving.
 */
#include "client/tutorial/views/dialogs/FtueSpeechBubbleView.h"
#include "engine/frame/World.h"

namespace Korvane::Client {

void SpeechBubbleAnimator::ShowBubble() const { object().Get<TimelinePlayer>()->Play(_transitionIn); }

Routine SpeechBubbleAnimator::HideBubble() {
    object().Get<TimelinePlayer>()->Play(_transitionOut);
    // `HideAndDestroy` waits for this routine, so the object lives until the exit has played.
    co_await Seconds{_transitionOut->length};
}

void FtueSpeechBubbleView::Present() {
    _target = FtueTarget::Find(Behaviour(), "FtueSpeechBubbleView");
    Listen(World::Get().DrawingBegins, [this] { SetScreenSpacePosition(); });
    _dialogText->text = Behaviour().Text;
    _animator->ShowBubble();
}

void FtueSpeechBubbleView::SetScreenSpacePosition() {
    const auto screen = object().rect(), target = _target.RectIn(object());
    const vec2 bodySize = _body->rect().size;
    // The sign flips whenever the bubble changes sides; the absolute value keeps the distance the
    // same from frame to frame.
    const float distance = std::abs(_body->position.y); // from the tip to the body's middle
    const bool isAbove = target.max().y + distance + bodySize.y / 2 < screen.max().y - _screenMargin;
    const vec2 tip(target.center().x, isAbove ? target.max().y : target.min.y);
    // Never below 0, because `std::clamp` needs its lower bound not to exceed the upper one.
    const float reach = std::max(screen.max().x - _screenMargin - bodySize.x / 2, 0.f);
    _bubble->position = vec3(tip, 0);
    // With a reach of 740 and the tip at 900, the body shifts by -160 while the tail stays on the
    // target.
    _body->position = {std::clamp(tip.x, -reach, reach) - tip.x, isAbove ? distance : -distance, 0};
    _tail->scale.y = isAbove ? 1 : -1;
}

void FtueSpeechBubbleView::OnButtonPress() {
    DestroyObject();
    GoToNextBehaviour(true);
}

Routine FtueSpeechBubbleView::HideAndDestroy() {
    co_await _animator->Start(_animator->HideBubble());
    object().Destroy();
}

} // namespace Korvane::Client
