#pragma once
#include <cstdint>
#include <optional>

union SDL_Event;

namespace Engine {

/// What SDL does not do by itself with an X11 display. Elsewhere nothing happens.
struct DisplayServer {
    /// To be called when SDL has connected to the display. If the connection is lost, the process ends.
    static void Watch();
    /// When the server saw a mouse event, in milliseconds of its own clock. The time is in the system message that SDL
    /// sends before the event.
    static std::optional<std::uint32_t> TimeIn(const SDL_Event& systemMessage);
};

} // namespace Engine
