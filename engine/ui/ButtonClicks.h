#pragma once
#include "common/events/Event.h"

namespace Engine {
class Button;

/// A singleton of the world, for feedback that all buttons share.
struct ButtonClicks {
    /// The player has clicked a button. Raised before the button's own event.
    Common::Event<Button&> Clicked;
};

} // namespace Engine
