#pragma once
#include "engine/input/Pointer.h"
#include "engine/scene/Callback.h"

namespace Korvane::Client {
using namespace Engine;

/// Reports to a character's view what a finger does on the character: a tap, a drag that is held, or a long press of a
/// finger that rests.
class CharacterInputEventHandler : public PointerHandler {
public:
    static constexpr double HoldThreshold = 2, LongPressThreshold = 0.5; // seconds
    Callback OnClickCallback, OnHoldCallback, OnLongPressCallback;

    bool Handles(PointerEventType type) const override;
    void OnPointer(PointerEventType type, const PointerEvent& event) override;
    BOOST_DESCRIBE_CLASS(CharacterInputEventHandler, (PointerHandler), (), (), ())

private:
    std::optional<double> _pressStartTime; // empty unless a hold is pending
};

} // namespace Korvane::Client
