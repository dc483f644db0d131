#pragma once
#include "common/events/Event.h"
#include "engine/input/Input.h"

namespace Korvane::Client {
using namespace Engine;

/// Tracks the touches that control the world. It pauses while a screen blocks input, and stops permanently once a
/// gateway request has failed.
class IInputHandler {
public:
    virtual ~IInputHandler() = default;
    std::vector<Touch> CurrentTouches; // one per finger, oldest first
    Common::Event<const Touch&> OnTouchAdd, OnTouchRemove;
};

} // namespace Korvane::Client
