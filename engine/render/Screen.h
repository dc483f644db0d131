#pragma once
#include "engine/frame/World.h"
#include "engine/render/Texture.h"
#include <string>

struct SDL_Texture;
struct SDL_Window;

namespace Engine {

/// Where the game is seen: a window, or without one a picture that is drawn when somebody asks for it.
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

    bool opened() const { return _opened; }
    void OpenWindow(const std::string& title, vec2 size);
    /// Shows frames until the window is closed, or the app closes it.
    void Run(World& world);
    /// Ends `Run` after this frame.
    void Close() { _closed = true; }

    /// Draws the world as the last frame left it.
    Texture Capture();
    /// The same as a PNG file.
    void Save(const std::string& file);

    // ---- for the steps of a frame
    /// Takes up the window's size.
    void Refresh();
    /// The graphics device has lost all pictures.
    void Forget();
    /// Shows the frame in the window, if there is one to be seen.
    void Show(World& world);
    /// Pixels to a unit of the coordinates in which the system says where the mouse is.
    float density() const { return _density; }

private:
    struct Graphics;
    Graphics& graphics();
    void Draw(World& world, SDL_Texture* onto);
    void Print(const struct Color& ground, vec2 size, SDL_Texture* onto);
    SDL_Window* _window = nullptr; // hidden, or opened for the player
    bool _opened = false, _closed = false;
    std::unique_ptr<Graphics> _graphics;
    vec2 _size{1920, 1080};
    float _density = 1;
};

} // namespace Engine
