#pragma once
#include "engine/frame/World.h"
#include "engine/render/Texture.h"
#include <string>

struct SDL_Window;

namespace Engine {

/// Where the game is seen: a window, or without one a picture that is drawn when somebody asks for it. Both are drawn
/// by the same code, pixel by pixel, so a test sees what a player sees.
class Screen {
public:
    static Screen& Get() { return World::Get().Part<Screen>(); }
    Screen();
    ~Screen();
    Screen(const Screen&) = delete;

    /// Width and height in pixels. The player may change them at any time.
    vec2 size() const { return _size; }
    /// For runs without a window.
    void SetSize(vec2 pixels) { _size = pixels; }

    void OpenWindow(const std::string& title, vec2 size);
    bool opened() const { return _window; }
    /// Shows frames until the window is closed, or the app closes it.
    void Run(World& world);
    /// Ends `Run` after this frame.
    void Close() { _closed = true; }

    /// Lets workers draw what a hidden part of a canvas will show, so that it is there at once when it opens.
    void DrawAhead(SceneObject& hidden);

    /// Draws the world as the last frame left it.
    Texture Capture();
    /// The same as a PNG file.
    void Save(const std::string& file);

    // ---- for the steps of a frame
    /// Takes up the window's size.
    void Refresh();
    /// Shows the frame in the window, if there is one to be seen.
    void Show(World& world);
    /// Pixels to a unit of the coordinates in which the system says where the mouse is.
    float density() const { return _density; }

private:
    struct Tools;
    const Bitmap& Draw(World& world, bool patient);
    SDL_Window* _window = nullptr;
    bool _closed = false;
    vec2 _size{1920, 1080};
    float _density = 1;
    std::unique_ptr<Tools> _tools;
};

} // namespace Engine
