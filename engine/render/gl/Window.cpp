#include "engine/render/gl/Window.h"
#include "common/errors/Errors.h"
#include "engine/device/x11/DisplayServer.h"
#include "engine/render/gl/RenderThread.h"
#include <GLES3/gl3.h>
#include <SDL2/SDL.h>

namespace Engine::Gl {

[[noreturn]] static void ThrowNoOpenGl() {
    throw Common::Exception(std::string("There is no OpenGL ES 3 to draw with (") + SDL_GetError() +
                            "), but --headless plays without drawing.");
}

// ---- the window

/// Without a display SDL falls back to a driver that shows nothing. That is only wanted if it was asked for by name.
static bool HasDisplay() {
    const std::string_view driver = SDL_GetCurrentVideoDriver();
    const char* requested = SDL_GetHint(SDL_HINT_VIDEODRIVER);
    return (requested && *requested) || (driver != "offscreen" && driver != "dummy" && driver != "evdev");
}

Window::VideoSubsystem::VideoSubsystem(bool offscreen) : offscreen(offscreen) {
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");        // or a finger would also count as the mouse
    SDL_SetHint(SDL_HINT_QUIT_ON_LAST_WINDOW_CLOSE, "0"); // it would count the hidden one of a shared context
    SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1"); // or what is being composed comes in pieces
    if (offscreen) {
        // SDL turns Ctrl+C into an event, and nobody polls events without a window.
        SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
        if (SDL_VideoInit("offscreen") != 0) ThrowNoOpenGl();
    } else if (SDL_VideoInit(nullptr) != 0 || !HasDisplay()) {
        SDL_VideoQuit();
        throw Common::Exception("There is no display to open a window on, but --headless plays without one.");
    }
    SDL_StopTextInput(); // SDL starts it by itself, and an input method would take the game's keys
    DisplayServer::Watch();
}

Window::VideoSubsystem::~VideoSubsystem() { SDL_VideoQuit(); }

static SDL_Window* CreateWindow(const char* title, vec2 size, Uint32 flags) {
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    for (const auto channel : {SDL_GL_RED_SIZE, SDL_GL_GREEN_SIZE, SDL_GL_BLUE_SIZE}) SDL_GL_SetAttribute(channel, 8);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0); // the window only receives finished frames
    auto* window = SDL_CreateWindow(title, SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, size.x, size.y,
                                    flags | SDL_WINDOW_OPENGL);
    if (!window) ThrowNoOpenGl();
    return window;
}

/// Buttons in the corners of a window that is larger than its display would be out of reach. So it is maximized where
/// it has no room with its title bar. Without a window manager nothing maximizes it, but it fits all the same.
static SDL_Window* CreateOnDisplay(const std::string& title, vec2 size) {
    constexpr float TitleBar = 48;
    SDL_Rect display;
    const bool isSeen = SDL_GetCurrentVideoDriver() != std::string_view("offscreen");
    const bool isTooLarge =
        isSeen && SDL_GetDisplayUsableBounds(0, &display) == 0 && (size.x > display.w || size.y + TitleBar > display.h);
    if (isTooLarge) size = min(size, vec2(display.w, display.h));
    auto* window = CreateWindow(title.c_str(), size, SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (isTooLarge) SDL_MaximizeWindow(window); // as a flag it ends the connection to some Wayland displays
    return window;
}

Window::Window(const std::string& title, vec2 size)
    : _video(false), _window(CreateOnDisplay(title, size), SDL_DestroyWindow) {}

Window::Window() : _video(true), _window(CreateWindow("", {1, 1}, SDL_WINDOW_HIDDEN), SDL_DestroyWindow) {}

vec2 Window::pixelSize() const {
    int width, height;
    SDL_GetWindowSizeInPixels(_window.get(), &width, &height);
    return {std::max(width, 1), std::max(height, 1)};
}

float Window::density() const {
    int width;
    SDL_GetWindowSize(_window.get(), &width, nullptr);
    return pixelSize().x / std::max(width, 1);
}

bool Window::visible() const {
    return !(SDL_GetWindowFlags(_window.get()) & (SDL_WINDOW_MINIMIZED | SDL_WINDOW_HIDDEN));
}

void Window::AllowSleep(bool allowed) { allowed ? SDL_EnableScreenSaver() : SDL_DisableScreenSaver(); }

// ---- the context

/// Asks to be told of resets, where the driver can.
static void* CreateContext(SDL_Window* window) {
    for (const int onReset : {SDL_GL_CONTEXT_RESET_LOSE_CONTEXT, SDL_GL_CONTEXT_RESET_NO_NOTIFICATION}) {
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_RESET_NOTIFICATION, onReset);
        if (auto* context = SDL_GL_CreateContext(window)) return context;
    }
    ThrowNoOpenGl();
}

Context::Context(const Window& window)
    : _window(window._window.get()), _context(CreateContext(_window), SDL_GL_DeleteContext) {
    SDL_GL_SetSwapInterval(1);
    glGetIntegerv(GL_MAX_TEXTURE_SIZE, &_maxTextureSize);
    _supportsHalfFloat = SDL_GL_ExtensionSupported("GL_EXT_color_buffer_float") ||
                         SDL_GL_ExtensionSupported("GL_EXT_color_buffer_half_float");
}

void Context::Swap() {
    Enqueue([this] {                           // a context outlives its commands
        constexpr GLenum ContextLost = 0x0507; // of KHR_robustness
        SDL_GL_SwapWindow(_window);
        if (glGetError() == ContextLost) _lost = true;
    });
}

bool Context::MakeCurrent() const { return SDL_GL_MakeCurrent(_window, _context.get()) == 0; }

void Context::Release() const { SDL_GL_MakeCurrent(_window, nullptr); }

SharedContext::SharedContext(const Context& current)
    : _window(SDL_CreateWindow("", 0, 0, 1, 1, SDL_WINDOW_OPENGL | SDL_WINDOW_HIDDEN), SDL_DestroyWindow),
      _context(nullptr, SDL_GL_DeleteContext) {
    if (!_window) return;
    SDL_GL_SetAttribute(SDL_GL_SHARE_WITH_CURRENT_CONTEXT, 1);
    _context.reset(SDL_GL_CreateContext(_window.get()));
    SDL_GL_SetAttribute(SDL_GL_SHARE_WITH_CURRENT_CONTEXT, 0);
    current.MakeCurrent();
    SDL_GL_SetSwapInterval(1); // a new context turns it off, and under Wayland a hidden window would draw at full rate
}

bool SharedContext::MakeCurrent() const { return _context && SDL_GL_MakeCurrent(_window.get(), _context.get()) == 0; }

void SharedContext::Release() const { SDL_GL_MakeCurrent(_window.get(), nullptr); }

void EndThread() { SDL_TLSCleanup(); } // SDL frees its thread-local data only for threads that it has started

} // namespace Engine::Gl
