#pragma once
#include "engine/frame/World.h"
#include "engine/render/textures/Texture.h"
#include <string>

struct SDL_Window;

namespace Engine {

/// The output surface: a window or, when headless, a bitmap that is rendered on demand. Both use the same rendering
/// code, so a test sees what a player sees.
class Screen {
public:
    static Screen& Get() { return World::Get().Singleton<Screen>(); }
    Screen();
    ~Screen();
    Screen(const Screen&) = delete;

    /// Width and height in pixels. The player may change them at any time.
    vec2 size() const { return _size; }
    /// For runs without a window.
    void SetSize(vec2 pixels) { _size = pixels; }

    void OpenWindow(const std::string& title, vec2 size);
    bool hasWindow() const { return _window; }
    /// Runs the frame loop until the window is closed or `Close` is called.
    void Run(World& world);
    /// Ends `Run` after this frame.
    void Close() { _closed = true; }

    /// Starts rasterizing the textures of a hidden part of a canvas, so that opening it does not stall.
    void PreloadTextures(SceneObject& hidden);

    /// Renders the world's current state.
    Texture Capture();
    /// Renders it into a PNG file.
    void Save(const std::string& file);

    // ---- called by the frame loop
    /// Reads the window's current size.
    void UpdateSize();
    /// Renders the frame into the window, if it is visible.
    void Present(World& world);
    /// Pixels per window coordinate; mouse positions arrive in the latter.
    float density() const { return _density; }

private:
    struct Pipeline;
    const Bitmap& Draw(World& world, bool waitForRaster);
    SDL_Window* _window = nullptr;
    bool _closed = false;
    vec2 _size{1920, 1080};
    float _density = 1;
    std::unique_ptr<Pipeline> _pipeline;
};

} // namespace Engine
