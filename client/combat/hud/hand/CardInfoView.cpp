/*
 * Fills the bubble and opens or closes it by tweening the container's height scale between 0 and
 * 1, with at most one such tween at a time.
 */
#include "client/combat/hud/hand/CardInfoView.h"
#include "engine/ui/Canvas.h"

namespace Korvane::Client {

static constexpr double CardInfoTweenSeconds = 0.15;
static constexpr float CardInfoScreenMargin = 12;

void CardInfoView::Set(std::string title, std::string description) {
    _title->text = std::move(title);
    _description->text = std::move(description);
}

// The tween starts first: it completes a pending hide, whose callback would otherwise deactivate
// the bubble after this call.
void CardInfoView::Show(vec2 cardPosition) {
    _isShown = true;
    StartTween(0, 1);
    object().SetActive(true);
    object().SetAnchoredPosition(cardPosition);
    KeepOnScreen();
}

void CardInfoView::Hide() {
    if (std::exchange(_isShown, false)) StartTween(1, 0, {*this, [this] { object().SetActive(false); }});
}

void CardInfoView::KeepOnScreen() {
    const auto& canvas = object().GetInParents<Canvas>()->object();
    // On a canvas 1000 wide a bubble of 200 gets a reach of 388, so one at x 450 moves left by 62.
    const float reach = std::max(0.f, (canvas.rect().size.x - _container->size.x) / 2 - CardInfoScreenMargin);
    const float x = canvas.ToLocal(object().WorldPosition()).x;
    object().position.x += std::clamp(x, -reach, reach) - x;
}

void CardInfoView::StartTween(float start, float end, Callback onEnd) {
    _tweener.Complete();
    _container->scale.y = start;
    _tweener = Tween::To(*_container, SubField{&Transform::scale, &vec3::y}, end, CardInfoTweenSeconds,
                         {.completed = std::move(onEnd)});
}

} // namespace Korvane::Client
