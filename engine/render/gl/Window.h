#pragma once
#include "engine/math/Math.h"
#include <atomic>
#include <memory>
#include <string>

struct SDL_Window;

namespace Engine::Gl {

/// A window that OpenGL ES can draw into. The constructors throw with a sentence for the player if there can be none.
class Window {
public:
    /// A resizable window on the display.
    Window(const std::string& title, vec2 size);
    /// An invisible one that needs no display.
    Window();

    /// False for the invisible one.
    bool onDisplay() const { return !_video.offscreen; }
    /// May be called on any thread. Changes when the main thread polls events.
    vec2 pixelSize() const;
    /// Pixels per window coordinate.
    float density() const;
    /// False while it is minimised or hidden.
    bool visible() const;
    /// Whether the display may turn off while nobody touches the device.
    static void AllowSleep(bool allowed);

private:
    friend class Context;
    struct VideoSubsystem {
        explicit VideoSubsystem(bool offscreen);
        VideoSubsystem(const VideoSubsystem&) = delete;
        ~VideoSubsystem();
        const bool offscreen;
    } _video;
    std::unique_ptr<SDL_Window, void (*)(SDL_Window*)> _window;
};

/// An OpenGL ES 3 context. It is current on the thread that creates it, unless a `RenderThread` has taken it over.
class Context {
public:
    explicit Context(const Window& window);

    /// Shows what was drawn into the window. Waits for the display's refresh if it has one.
    void Swap();
    /// Whether the driver had reset it at the last swap that was executed. All its objects are gone then.
    bool lost() const { return _lost; }

    /// On the calling thread. Another thread must release it first. False if the driver refuses.
    bool MakeCurrent() const;
    void Release() const;

    int maxTextureSize() const { return _maxTextureSize; }
    bool supportsHalfFloat() const { return _supportsHalfFloat; }

private:
    SDL_Window* _window;
    std::unique_ptr<void, void (*)(void*)> _context;
    int _maxTextureSize = 0;
    bool _supportsHalfFloat = false;
    std::atomic<bool> _lost = false;
};

/// A second context, for another thread, that shares the textures of the current one.
class SharedContext {
public:
    explicit SharedContext(const Context& current);
    /// On the calling thread. False if the platform has no second context.
    bool MakeCurrent() const;
    /// Must be called on that thread before it is destroyed.
    void Release() const;

private:
    std::unique_ptr<SDL_Window, void (*)(SDL_Window*)> _window; // hidden; not all drivers do without a surface
    std::unique_ptr<void, void (*)(void*)> _context;
};

/// The last call of a thread that has had a context, other than the main thread.
void EndThread();

} // namespace Engine::Gl
