#pragma once
#include "common/events/Event.h"
#include "engine/input/Input.h"

namespace Korvane::Client {
using namespace Engine;

/// The fingers with which the player moves the world. It falls silent while a screen blocks it, and for good once a
/// request to the gateway has failed.
class IInputHandler {
public:
    virtual ~IInputHandler() = default;
    std::vector<Touch> CurrentTouches; // one for each finger, in the order in which they came
    Common::Event<const Touch&> OnTouchAdd, OnTouchRemove;
};

} // namespace Korvane::Client
