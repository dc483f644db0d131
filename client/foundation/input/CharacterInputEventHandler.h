#pragma once
#include "engine/input/Pointer.h"
#include "engine/scene/Callback.h"

namespace Korvane::Client {
using namespace Engine;

/// Reports taps and long presses on a character to its view.
class CharacterInputEventHandler : public PointerHandler {
public:
    static constexpr double HoldThreshold = 2, RestingHoldThreshold = 0.5; // seconds, for a moving and a still finger
    Callback OnClickCallback, OnHoldCallback;

    bool Handles(PointerEventType type) const override;
    void OnPointer(PointerEventType type, const PointerEvent& event) override;
    BOOST_DESCRIBE_CLASS(CharacterInputEventHandler, (PointerHandler), (), (), ())

private:
    std::optional<double> _pressStartTime; // empty unless a long press is pending
};

} // namespace Korvane::Client
