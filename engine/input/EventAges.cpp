#include "engine/input/EventAges.h"
#include "engine/device/x11/DisplayServer.h"
#include <SDL2/SDL_events.h>
#include <SDL2/SDL_timer.h>

namespace Engine {

double EventAges::Of(const SDL_Event& event) {
    constexpr std::uint32_t LongestWait = 10'000; // longer ones mean that a clock was set
    if (event.type == SDL_SYSWMEVENT) {
        _wait = 0;
        if (const auto time = DisplayServer::TimeIn(event)) {
            const std::uint32_t difference = event.common.timestamp - *time; // both start again after 49 days
            if (!_clockDifference || difference - *_clockDifference > LongestWait) _clockDifference = difference;
            _wait = difference - *_clockDifference;
        }
    }
    return (SDL_GetTicks() - event.common.timestamp + _wait) / 1000.;
}

} // namespace Engine
