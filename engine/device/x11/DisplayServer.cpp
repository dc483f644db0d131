#include "engine/device/x11/DisplayServer.h"
#include <SDL2/SDL_events.h>
#include <SDL2/SDL_syswm.h>
#include <cstdio>
#include <cstdlib>

namespace Engine {

#ifdef SDL_VIDEO_DRIVER_X11

/// Xlib would call `exit` on whatever thread it is, which destroys what the others are still using.
static int EndProcess(Display*) {
    std::fputs("The connection to the display was lost.\n", stderr);
    std::_Exit(EXIT_FAILURE);
}

void DisplayServer::Watch() {
    XSetIOErrorHandler(EndProcess);
    SDL_EventState(SDL_SYSWMEVENT, SDL_ENABLE);
}

std::optional<std::uint32_t> DisplayServer::TimeIn(const SDL_Event& systemMessage) {
    const auto& message = *systemMessage.syswm.msg;
    if (message.subsystem != SDL_SYSWM_X11) return {};
    const auto& event = message.msg.x11.event;
    if (event.type == MotionNotify) return event.xmotion.time;
    if (event.type == ButtonPress || event.type == ButtonRelease) return event.xbutton.time;
    return {};
}

#else
void DisplayServer::Watch() {}
std::optional<std::uint32_t> DisplayServer::TimeIn(const SDL_Event&) { return {}; }
#endif

} // namespace Engine
