/*
 * Moves a hole in a dark shade between the whole screen and the targets. OnExecute and ExecuteHide
 * set or clear the targets and start a transition; PlaceHole, run whenever drawing begins, works
 * out the goal afresh and blends towards it by `_progress`, so the hole also follows targets that
 * move. The routines Open and Close wait out the same time and then finish the job.
 */
#include "client/tutorial/views/guides/FtueHighlightView.h"
#include "engine/animation/tween/Tween.h"
#include "engine/frame/World.h"
#include "engine/ui/Canvas.h"
#include <glm/common.hpp>

namespace Korvane::Client {

static constexpr double HighlightSeconds = 0.25;

// Adds `by` in total, half of it on each side: a span from 10 to 30 grown by 4 runs from 8 to 32.
static Rect Grown(const Rect& rect, vec2 by) { return {rect.min - by / 2.f, rect.size + by}; }

void FtueHighlightView::Created() {
    _shade->color.a = 0;
    // With no target and `_progress` at 1, this opens the hole to the whole screen, which is where
    // the first transition starts.
    PlaceHole();
    Listen(_focusButton->Clicked, [this] { ClickOnFocusArea(); });
    Listen(World::Get().DrawingBegins, [this] { PlaceHole(); });
}

void FtueHighlightView::OnExecute() {
    const auto& behaviour = Behaviour();
    _target = FtueTarget::Find(behaviour, "highlight");
    const auto second =
        FtueTarget::HasSecondObject(behaviour) ? World::Get().FindByTag(behaviour.ObjectToMoveTag) : nullptr;
    // With no second object, or none found, both targets are the same, so GoalRect needs no case
    // for it.
    _secondTarget = second ? FtueTarget(*second, behaviour.PositionOffset) : _target;
    _sizeOffset = behaviour.HighlightSizeOffset;
    if (behaviour.ForceParentingTarget) MoveToCanvasOf(*_target->object());
    // Has to come before Start, because it stops all routines, a new Open included.
    StartTransition(behaviour.DarkBackgroundColor);
    Start(Open(!behaviour.AllowClickOnSelectedArea));
    if (!behaviour.AllowClickOnSelectedArea) GoToNextBehaviour();
}

Routine FtueHighlightView::Open(bool letsTouchesThrough) {
    co_await Seconds{HighlightSeconds};
    co_await EndOfFrame();
    _focusImage->receivesPointer = _focusButton->interactable = !letsTouchesThrough;
}

void FtueHighlightView::ClickOnFocusArea() {
    // Off before anything else, so that another tap can't advance the tutorial twice.
    _focusButton->interactable = false;
    // The object may have gone by now; the tap then advances the tutorial without a click.
    if (Behaviour().ClickRealButton && _target->object()) Submit(*_target->object());
    GoToNextBehaviour(true);
}

void FtueHighlightView::ExecuteHide() {
    // Without targets GoalRect returns the whole screen, so the hole widens until no shade is
    // left.
    _target = _secondTarget = std::nullopt;
    StartTransition(_shade->color.WithAlpha(0));
    Start(Close()); // a show that follows stops it
    GoToNextBehaviour();
}

Routine FtueHighlightView::Close() {
    co_await Seconds{HighlightSeconds};
    co_await EndOfFrame();
    object().Destroy();
}

// ---- the hole

void FtueHighlightView::MoveToCanvasOf(const SceneObject& target) {
    const auto canvas = target.GetInParents<Canvas>();
    if (canvas) object().SetParent(canvas->object());
}

/// The hole takes all touches while it moves.
void FtueHighlightView::StartTransition(const Color& shadeColor) {
    // Stops a Close that still waits, which would otherwise destroy a view that has just been
    // shown again.
    StopAll();
    KillTweens(*this);
    KillTweens(*_shade);
    _focusImage->receivesPointer = true;
    _focusButton->interactable = false;
    const auto& hole = *_hole;
    // Starts from the hole as it is now, even in mid-transition, so that it doesn't jump.
    // `position` is its centre, hence the half size.
    _startRect = {vec2(hole.position) - hole.size / 2.f, hole.size};
    _progress = 0;
    Tween::To(*this, &FtueHighlightView::_progress, 1, HighlightSeconds, {.ease = Ease::OutCubic});
    Tween::To(*_shade, &Graphic::color, shadeColor, HighlightSeconds);
}

Rect FtueHighlightView::GoalRect() {
    const auto screen = object().rect();
    if (!_target) return screen;
    const auto first = _target->RectIn(object()), second = _secondTarget->RectIn(object());
    // The offset is a share of the screen: 0.1 on a width of 1000 adds 100, 50 on each side.
    const vec2 extra = _sizeOffset * screen.size;
    // A target without a size gives a point, midway to the second target's centre, and the hole
    // gets its size from the offset alone, without padding.
    if (first.size == vec2(0)) return Grown({(first.min + second.center()) / 2.f}, extra);
    const vec2 min = glm::min(first.min, second.min), max = glm::max(first.max(), second.max());
    return Grown({min, max - min}, extra + 2 * _padding);
}

void FtueHighlightView::PlaceHole() {
    const auto goal = GoalRect();
    auto& hole = *_hole;
    hole.position = vec3(Lerp(_startRect.center(), goal.center(), _progress), 0);
    hole.size = Lerp(_startRect.size, goal.size, _progress);
    _shade->values.vectors["_Hole"] = vec4(vec2(hole.position), hole.size);
    _shade->values.vectors["_Size"] = vec4(object().rect().size, 0, 0);
    // The rim comes in with the transition but goes at once when the view is hidden.
    _shade->values.floats["_Rim"] = _target ? _progress : 0;
}

} // namespace Korvane::Client
