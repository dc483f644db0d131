#include "client/foundation/input/CharacterInputEventHandler.h"
#include "engine/frame/World.h"

namespace Korvane::Client {

bool CharacterInputEventHandler::Takes(PointerKind kind) const {
    return kind == PointerKind::Click || kind == PointerKind::BeginDrag || kind == PointerKind::Drag ||
           kind == PointerKind::EndDrag;
}

void CharacterInputEventHandler::On(PointerKind kind, const PointerEvent&) {
    const double now = World::Get().time;
    if (kind == PointerKind::Click) OnClickCallback();
    if (kind == PointerKind::BeginDrag) _pressStartTime = now;
    if (kind == PointerKind::EndDrag) _pressStartTime.reset();
    if (kind == PointerKind::Drag && _pressStartTime && now - *_pressStartTime >= HoldThreshold) {
        _pressStartTime.reset();
        OnHoldCallback();
    }
}

} // namespace Korvane::Client
