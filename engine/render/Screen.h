#pragma once
#include "engine/frame/World.h"
#include "engine/render/Pictures.h"
#include <chrono>
#include <string>

namespace Engine {

namespace Gl {
class Window;
}
class Pipeline;

/// The output surface: a window or, when headless, pictures that are rendered on demand. Both use the same rendering
/// code, so a test sees what a player sees. Nothing needs OpenGL until the first frame is drawn.
class Screen {
public:
    static Screen& Get() { return World::Get().Singleton<Screen>(); }
    Screen();
    ~Screen();
    Screen(const Screen&) = delete;

    /// Width and height of the picture, in pixels. The player may change them at any time.
    vec2 size() const { return _size; }
    /// The same of the window, which is higher than a letterboxed picture.
    vec2 windowSize() const { return _windowSize; }
    /// Sets the window's size, for runs without one.
    void SetSize(vec2 pixels);
    /// In a window that is narrower than this, the picture keeps this ratio, between dark bars. 0: it always fills it.
    void SetMinimumAspectRatio(float ratio);
    /// The picture's lower left corner in the window.
    vec2 origin() const { return glm::floor((_windowSize - _size) / 2.f); }

    /// Throws with a sentence for the player if there is no display or no OpenGL ES 3.
    void OpenWindow(const std::string& title, vec2 size);
    bool hasWindow() const { return _hasWindow; }
    void CloseWindow();
    /// Runs the frame loop until the player closes the window or `Close` is called. The window stays.
    void Run(World& world);
    /// Ends `Run` after this frame.
    void Close() { _closed = true; }

    /// Starts rasterizing a hidden part of a canvas, and returns whether it can be drawn with all its parts. Ask once a
    /// frame, while `DrawingBegins`.
    bool Prepare(SceneObject& hidden);
    /// Starts rasterizing all that is active, covered or not.
    void PreloadTextures();
    /// Compiles every shader in `content/shaders/` and draws with it once. Errors are logged. A window does this by
    /// itself during its first frames.
    void WarmUpShaders();

    /// Renders the world's current state, as the whole window shows it.
    Texture Capture();
    /// Renders it into a PNG file.
    void Save(const std::string& file) { SavePng(Capture(), file); }

    /// Waits until the driver has executed all that was drawn.
    void FinishDrawing() const;
    /// The processor time that the render thread has used, nearly all of it in the driver. Waits for that thread.
    std::chrono::nanoseconds RenderThreadTime() const;
    /// Of the last frame that was drawn.
    struct Statistics {
        int drawCalls = 0;
        std::size_t textures = 0, textureBytes = 0;
        int missingRasters = 0, coarseRasters = 0; // still with the workers; a coarse one stands in for the latter
        std::size_t coldShaders = 0;               // not warmed up yet
    };
    Statistics statistics() const;
    /// Caps the memory that textures may take, which follows the size. Above it the least recently drawn are freed.
    void SetTextureBudget(std::size_t bytes) { _textureBudget = bytes; }
    /// Frees all rasters that are done. Those that are drawn again are made anew.
    void ReleaseTextures();

    // ---- called by the frame loop
    /// Reads the window's current size, and lets the display sleep or not.
    void SyncWithWindow();
    /// Renders the frame into the window, if that is visible and the frame has all its parts. The render thread
    /// finishes it during the next frame.
    void Present(World& world);
    /// Drops a lost context. The next frame makes a new one, with its textures.
    void ResetGraphics();
    /// Pixels per window coordinate; mouse positions arrive in the latter.
    float density() const { return _density; }

private:
    /// Makes the context if there is none.
    Pipeline& pipeline();
    /// Returns false if none is left.
    bool WarmUpNextShader();

    std::unique_ptr<Gl::Window> _window; // invisible, unless `_hasWindow`
    std::unique_ptr<Pipeline> _pipeline;
    std::vector<std::string> _coldShaders;
    std::size_t _textureBudget = 256 << 20;
    bool _hasWindow = false, _closed = false;
    vec2 _size{1920, 1080}, _windowSize = _size;
    float _minimumAspectRatio = 0;
    float _density = 1;
    const Subscription _ending; // the render thread may still read shaders
};

} // namespace Engine
