#pragma once
#include <cstdint>
#include <optional>

union SDL_Event;

namespace Engine {

/// Tells how long ago events happened. SDL stamps those of a window when it polls them, so one that has waited for a
/// slow frame seems new. The display server's own times correct that.
class EventAges {
public:
    /// In seconds. To be called for all events, in their order.
    double Of(const SDL_Event& event);

private:
    std::optional<std::uint32_t> _clockDifference; // the least seen between SDL's stamps and the server's
    std::uint32_t _wait = 0;                       // of the current event until it was polled, in milliseconds
};

} // namespace Engine
