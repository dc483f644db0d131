#include "engine/render/Screen.h"
#include "common/errors/Errors.h"
#include "engine/device/Device.h"
#include "engine/frame/Steps.h"
#include "engine/render/Pictures.h"
#include "engine/render/Printer.h"
#include "engine/render/Renderer.h"
#include "engine/stage/Camera.h"
#include "engine/ui/Canvas.h"
#include <SDL2/SDL.h>
#include <SDL2/SDL_image.h>

namespace Engine {

/// Everything that belongs to one graphics device. Where there is none, SDL draws by itself.
struct Screen::Graphics {
    std::unique_ptr<SDL_Renderer, void (*)(SDL_Renderer*)> renderer;
    Pictures pictures{renderer.get()};
    Printer printer{renderer.get()};
    Painter painter{pictures};

    explicit Graphics(SDL_Window* window)
        : renderer(SDL_CreateRenderer(window, -1, SDL_RENDERER_TARGETTEXTURE), SDL_DestroyRenderer) {
        if (!renderer) throw Common::Exception(SDL_GetError());
    }
};

static SDL_Window* MakeWindow(const std::string& title, vec2 size, unsigned flags) {
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) throw Common::Exception(SDL_GetError());
    auto* window =
        SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, size.x, size.y, flags);
    if (!window) throw Common::Exception(SDL_GetError());
    return window;
}

Screen::Screen() = default;

Screen::~Screen() {
    _graphics.reset();
    if (!_window) return;
    SDL_DestroyWindow(_window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

void Screen::OpenWindow(const std::string& title, vec2 size) {
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0"); // a finger is no mouse
    _window = MakeWindow(title, size, SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    _opened = true;
    Refresh();
}

void Screen::Forget() { _graphics.reset(); }

Screen::Graphics& Screen::graphics() {
    if (!_window) {
        SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen,dummy");
        _window = MakeWindow("", {64, 64}, SDL_WINDOW_HIDDEN);
    }
    if (!_graphics) _graphics = std::make_unique<Graphics>(_window);
    return *_graphics;
}

void Screen::Refresh() {
    if (!_opened) return;
    int width, height, pixels;
    SDL_GetWindowSizeInPixels(_window, &pixels, &height);
    _size = {pixels, height};
    SDL_GetWindowSize(_window, &width, &height);
    _density = float(pixels) / width;
}

void Screen::Print(const Color& ground, vec2 size, SDL_Texture* onto) {
    auto& [renderer, pictures, printer, painter] = graphics();
    const auto byte = [](float part) { return Uint8(part * 255 + 0.5f); };
    SDL_SetRenderTarget(renderer.get(), onto);
    SDL_SetRenderDrawColor(renderer.get(), byte(ground.r), byte(ground.g), byte(ground.b), byte(ground.a));
    SDL_RenderClear(renderer.get());
    printer.Print(painter.drawing, pictures, size);
}

void Screen::Draw(World& world, SDL_Texture* onto) {
    auto& [renderer, pictures, printer, painter] = graphics();
    const auto cameras = world.FindAll<Camera>(false);
    const auto draw = [&](const Camera& camera) {
        DrawScene(painter, camera);
        DrawCanvases(painter, &camera);
    };
    const auto drawStack = [&](const Camera& camera) {
        draw(camera);
        for (const auto& over : camera.stack)
            if (over && over->running()) draw(*over);
    };
    for (const auto& camera : cameras)
        if (camera->running() && camera->target && camera->renderType == Camera::RenderType::Base) {
            drawStack(*camera);
            Print({0, 0, 0, 0}, camera->target->ownSize(), pictures.LayerOf(camera->target));
        }
    for (const auto& camera : cameras)
        if (camera->running() && !camera->target && camera->renderType == Camera::RenderType::Base) drawStack(*camera);
    DrawCanvases(painter, nullptr);
    Print({0.08f, 0.1f, 0.17f, 1}, _size, onto);
    pictures.Sweep();
}

void Screen::Show(World& world) {
    if (!_opened || SDL_GetWindowFlags(_window) & (SDL_WINDOW_MINIMIZED | SDL_WINDOW_HIDDEN)) return;
    Draw(world, nullptr);
    SDL_RenderPresent(graphics().renderer.get());
}

Texture Screen::Capture() {
    Texture picture(_size.x, _size.y);
    auto* renderer = graphics().renderer.get();
    const std::unique_ptr<SDL_Texture, void (*)(SDL_Texture*)> layer(
        MakeLayer(renderer, picture.width(), picture.height()), SDL_DestroyTexture);
    Draw(World::Get(), layer.get());
    const int failed =
        SDL_RenderReadPixels(renderer, nullptr, SDL_PIXELFORMAT_ARGB8888, picture.pixels().data(), picture.width() * 4);
    SDL_SetRenderTarget(renderer, nullptr);
    if (failed) throw Common::Exception(SDL_GetError());
    return picture;
}

void Screen::Save(const std::string& file) {
    auto picture = Capture();
    const std::unique_ptr<SDL_Surface, void (*)(SDL_Surface*)> surface(
        SDL_CreateRGBSurfaceWithFormatFrom(picture.pixels().data(), picture.width(), picture.height(), 32,
                                           picture.width() * 4, SDL_PIXELFORMAT_ARGB8888),
        SDL_FreeSurface);
    if (IMG_SavePNG(surface.get(), file.c_str()) != 0)
        throw Common::Exception("The picture " + file + " could not be written: " + SDL_GetError());
}

void Draw(World& world) { Screen::Get().Show(world); }

void Screen::Run(World& world) {
    constexpr double Longest = 1 / 3.; // after a stall the game goes on where it stood
    const double tick = 1. / SDL_GetPerformanceFrequency();
    const auto now = [tick] { return SDL_GetPerformanceCounter() * tick; };
    for (double last = now(), begin; !_closed; last = begin) {
        begin = now();
        world.Frame(std::min(begin - last, Longest));
        const double left = begin + 1. / DeviceSettings::Get().frameRate - now();
        if (left > 0) SDL_Delay(left * 1000);
    }
}

} // namespace Engine
