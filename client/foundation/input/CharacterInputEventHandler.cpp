#include "client/foundation/input/CharacterInputEventHandler.h"
#include "engine/animation/tween/Tween.h"
#include "engine/frame/World.h"

namespace Korvane::Client {

bool CharacterInputEventHandler::Handles(PointerEventType type) const {
    return type == PointerEventType::Click || type == PointerEventType::BeginDrag || type == PointerEventType::Drag ||
           type == PointerEventType::EndDrag || type == PointerEventType::Down || type == PointerEventType::Up;
}

void CharacterInputEventHandler::OnPointer(PointerEventType type, const PointerEvent&) {
    const double now = World::Get().time;
    KillTweens(*this);
    if (type == PointerEventType::Down) // a finger that rests sends no further events, so a tween times it
        Tween::Number(*this, 0, 1, LongPressThreshold, [](float) {}, {.completed = OnLongPressCallback});
    if (type == PointerEventType::Click) OnClickCallback();
    if (type == PointerEventType::BeginDrag) _pressStartTime = now;
    if (type == PointerEventType::EndDrag) _pressStartTime.reset();
    if (type == PointerEventType::Drag && _pressStartTime && now - *_pressStartTime >= HoldThreshold) {
        _pressStartTime.reset();
        OnHoldCallback();
    }
}

} // namespace Korvane::Client
