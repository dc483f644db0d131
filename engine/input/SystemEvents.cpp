#include "engine/input/SystemEvents.h"
#include "engine/frame/World.h"
#include "engine/input/EventAges.h"
#include "engine/input/Input.h"
#include "engine/render/Screen.h"
#include <SDL2/SDL_events.h>
#include <SDL2/SDL_stdinc.h>
#include <utility>

namespace Engine {

using Phase = Touch::Phase;

/// SDL 3 sends this when the system takes a finger for a gesture of its own, also to programs for SDL 2.
constexpr Uint32 FingerCanceled = SDL_FINGERMOTION + 1;

/// A press on the bars beside a letterboxed picture is dropped, and with it the rest of that touch.
static void ReportTouch(Input& input, const Touch& touch, double age) {
    const bool isOnABar = touch.position.y < 0 || touch.position.y > Screen::Get().size().y;
    if (touch.phase != Phase::Began || !isOnABar) input.Report(touch, age);
}

/// SDL reports the mouse in window coordinates, from the upper left corner.
static void ReportMouse(Input& input, Phase phase, int x, int y, double age) {
    const auto& screen = Screen::Get();
    input.mouse.position = vec2(x * screen.density(), screen.windowSize().y - y * screen.density()) - screen.origin();
    ReportTouch(input, {Input::MouseFinger, phase, input.mouse.position}, age);
}

static void ReportFinger(Input& input, Phase phase, const SDL_TouchFingerEvent& event, double age) {
    const int finger = 1000 + int(event.fingerId); // X11 counts the touches, and would soon meet the mouse's number
    const auto& screen = Screen::Get();
    ReportTouch(input, {finger, phase, vec2(event.x, 1 - event.y) * screen.windowSize() - screen.origin()}, age);
}

static void ReportKey(Input& input, const SDL_KeyboardEvent& event) {
    const bool down = event.state == SDL_PRESSED;
    const int code = event.keysym.sym == SDLK_AC_BACK ? SDLK_ESCAPE : event.keysym.sym; // a phone's back key
    if (code == SDLK_LCTRL) input.controlHeld = down;
    for (const auto key : {Key::Backspace, Key::Enter})
        if (down && code == int(key)) input.Report(key);
    for (const auto key : {Key::Escape, Key::C, Key::H, Key::O, Key::T, Key::V})
        if (down && !event.repeat && code == int(key)) input.Report(key);
}

struct WindowState {
    bool isMinimized = false;
};

/// A window is also restored from its largest size, by a player who has never left.
static void SetMinimized(World& world, bool isMinimized) {
    if (std::exchange(world.Singleton<WindowState>().isMinimized, isMinimized) == isMinimized) return;
    isMinimized ? world.Paused() : world.Resumed();
}

static void ReportWindowChange(World& world, Uint8 change) {
    if (change == SDL_WINDOWEVENT_MINIMIZED) SetMinimized(world, true);
    if (change == SDL_WINDOWEVENT_RESTORED || change == SDL_WINDOWEVENT_MAXIMIZED) SetMinimized(world, false);
}

void PollSystemEvents(World& world) {
    auto& input = Input::Get();
    auto& ages = world.Singleton<EventAges>();
    const auto quit = [&] {
        Screen::Get().Close();
        world.Quit();
    };
    for (SDL_Event event; SDL_PollEvent(&event);) {
        const double age = ages.Of(event);
        switch (event.type) {
        case SDL_QUIT:
            quit();
            break;
        case SDL_WINDOWEVENT:
            if (event.window.event == SDL_WINDOWEVENT_CLOSE) quit();
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) input.ReportFocusLost();
            ReportWindowChange(world, event.window.event);
            break;
        case SDL_RENDER_DEVICE_RESET:
            Screen::Get().ResetGraphics();
            break;
        case SDL_KEYDOWN:
        case SDL_KEYUP:
            ReportKey(input, event.key);
            break;
        case SDL_TEXTINPUT:
            // Without a window it is a composition that has ended with the focus, and counts as typed already.
            if (event.text.windowID) input.ReportText(event.text.text);
            break;
        case SDL_TEXTEDITING:
            input.ReportComposition(event.edit.text);
            break;
        case SDL_TEXTEDITING_EXT:
            input.ReportComposition(event.editExt.text);
            SDL_free(event.editExt.text);
            break;
        case SDL_FINGERDOWN:
            ReportFinger(input, Phase::Began, event.tfinger, age);
            break;
        case SDL_FINGERMOTION:
            ReportFinger(input, Phase::Moved, event.tfinger, age);
            break;
        case FingerCanceled:
            ReportFinger(input, Phase::Canceled, event.tfinger, age);
            break;
        case SDL_FINGERUP:
            ReportFinger(input, Phase::Ended, event.tfinger, age);
            break;
        case SDL_MOUSEMOTION:
            ReportMouse(input, Phase::Moved, event.motion.x, event.motion.y, age);
            break;
        case SDL_MOUSEWHEEL:
            input.ReportWheel(event.wheel.preciseY);
            break;
        case SDL_MOUSEBUTTONDOWN:
            if (event.button.button == SDL_BUTTON_LEFT)
                ReportMouse(input, Phase::Began, event.button.x, event.button.y, age);
            break;
        case SDL_MOUSEBUTTONUP:
            if (event.button.button == SDL_BUTTON_LEFT)
                ReportMouse(input, Phase::Ended, event.button.x, event.button.y, age);
            break;
        }
    }
}

} // namespace Engine
