/*
 * Changes widgets while a list scrolls. The controller turns its object's horizontal position into
 * a fraction and passes it to its elements, which blend from the target's values to their own.
 * Both ends are recorded in `Created`, because `Refresh` overwrites the original widget.
 */
#include "client/foundation/named_ui/ScrollTweens.h"

namespace Korvane::Client::UISystem {

void TweenButton::Created() {
    _originalContext.emplace(_original->object());
    _targetContext.emplace(_target->object());
}

void TweenButton::Refresh(float percentage) {
    const float fraction = _animationCurve.At(percentage);
    const auto &from = *_targetContext, &to = *_originalContext;
    auto& rect = _original->object();
    for (const int axis : {0, 1})
        if (from.Size != to.Size) rect.SetSize(axis, Lerp(from.Size, to.Size, fraction)[axis]);
    if (from.Position != to.Position) rect.SetAnchoredPosition(Lerp(from.Position, to.Position, fraction));
}

void TweenLabel::Created() {
    _originalSize = _original->size;
    _targetSize = _target->size;
}

void TweenLabel::Refresh(float percentage) {
    // With a target size of 20, an own size of 40 and a curve value of 0.25, the size becomes 25.
    _original->size = Lerp(_targetSize, _originalSize, _animationCurve.At(percentage));
}

void ScrollViewTweenController::Created() {
    if (_rightPositionX <= _leftPositionX)
        throw ArgumentException("Left position can not be equal or higher than then right position");
    Listen(_scrollRect->Moved, [this](vec2) { Refresh(); });
}

void ScrollViewTweenController::Refresh() {
    // Between 100 and 300, a position of 150 gives 0.25.
    const float percentage = InverseLerp(_leftPositionX, _rightPositionX, object().WorldPosition().x);
    // The stored value is empty at first, so the first call gets through; later ones stop if
    // nothing moved.
    if (std::exchange(_previousPercentage, percentage) == percentage) return;
    for (const auto& element : _elements) element->Refresh(percentage);
}

} // namespace Korvane::Client::UISystem
