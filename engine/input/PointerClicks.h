#pragma once
#include "common/events/Event.h"

namespace Engine {
class PointerHandler;

/// A singleton of the world, for feedback that all clicks share.
struct PointerClicks {
    /// Raised just before the handler gets the click.
    Common::Event<PointerHandler&> Clicked;
};

} // namespace Engine
