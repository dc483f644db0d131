#include "engine/render/Screen.h"
#include "common/errors/Errors.h"
#include "engine/device/Device.h"
#include "engine/frame/Steps.h"
#include "engine/render/Pictures.h"
#include "engine/render/Printer.h"
#include "engine/render/Renderer.h"
#include "engine/stage/Camera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Layout.h"
#include <SDL2/SDL.h>
#include <SDL2/SDL_image.h>

namespace Engine {

struct Screen::Tools {
    Pictures pictures;
    Painter painter{pictures};
    Printer printer;
    Bitmap frame;
};

Screen::Screen() : _tools(std::make_unique<Tools>()) {}

Screen::~Screen() {
    if (!_window) return;
    SDL_DestroyWindow(_window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

// ---- the window

void Screen::OpenWindow(const std::string& title, vec2 size) {
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0"); // a finger is no mouse
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) throw Common::Exception(SDL_GetError());
    // X takes pixels as they are. A graphics card would only copy them once more.
    if (std::string_view(SDL_GetCurrentVideoDriver()) == "x11") SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
    _window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, size.x, size.y,
                               SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (!_window) throw Common::Exception(SDL_GetError());
    Refresh();
}

void Screen::Refresh() {
    if (!_window) return;
    int width, height, pixels;
    SDL_GetWindowSizeInPixels(_window, &pixels, &height);
    _size = {pixels, height};
    SDL_GetWindowSize(_window, &width, &height);
    _density = float(pixels) / width;
}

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

// ---- pictures

using Surface = std::unique_ptr<SDL_Surface, void (*)(SDL_Surface*)>;

/// Lends its pixels to SDL.
static Surface SurfaceOf(std::span<const std::uint32_t> pixels, int width, int height) {
    return {SDL_CreateRGBSurfaceWithFormatFrom(const_cast<std::uint32_t*>(pixels.data()), width, height, 32, width * 4,
                                               SDL_PIXELFORMAT_RGB888),
            SDL_FreeSurface};
}

const Bitmap& Screen::Draw(World& world, bool patient) {
    auto& [pictures, painter, printer, frame] = *_tools;
    painter.patient = patient;
    if (vec2(frame.width, frame.height) != _size) frame = Bitmap(_size.x, _size.y);
    const auto drawStack = [&](const Camera& camera) {
        const auto draw = [&](const Camera& each) {
            DrawScene(painter, each);
            DrawCanvases(painter, &each);
        };
        draw(camera);
        for (const auto& over : camera.stack)
            if (over && over->running()) draw(*over);
    };
    const auto cameras = world.FindAll<Camera>(false);
    const auto draws = [](const Ref<Camera>& camera) {
        return camera->running() && camera->renderType == Camera::RenderType::Base;
    };
    for (const auto& camera : cameras)
        if (draws(camera) && camera->target) {
            drawStack(*camera);
            printer.Print(painter.drawing, 0, pictures.LayerOf(camera->target));
        }
    for (const auto& camera : cameras)
        if (draws(camera) && !camera->target) drawStack(*camera);
    DrawCanvases(painter, nullptr);
    printer.Print(painter.drawing, 0xFF14192B, frame);
    pictures.Sweep();
    return frame;
}

void Screen::DrawAhead(SceneObject& hidden) {
    const auto canvas = hidden.GetAbove<Canvas>();
    if (!_window || !canvas || canvas->SeenBy()) return;
    RebuildLayout(); // of all around it
    Arrange(hidden);
    auto& painter = _tools->painter;
    painter.view = {.size = _size};
    canvas->Draw(painter, hidden);
    painter.drawing = {}; // its pictures are on their way
}

void Screen::Show(World& world) {
    if (!_window || SDL_GetWindowFlags(_window) & (SDL_WINDOW_MINIMIZED | SDL_WINDOW_HIDDEN)) return;
    const auto& frame = Draw(world, false);
    if (auto* surface = SDL_GetWindowSurface(_window)) {
        SDL_BlitSurface(SurfaceOf(frame.pixels, frame.width, frame.height).get(), nullptr, surface, nullptr);
        SDL_UpdateWindowSurface(_window);
    }
}

Texture Screen::Capture() {
    const auto& frame = Draw(World::Get(), true);
    Texture picture(frame.width, frame.height);
    std::copy_n(frame.pixels.begin(), picture.pixels().size(), picture.pixels().begin());
    return picture;
}

void Screen::Save(const std::string& file) {
    const auto& frame = Draw(World::Get(), true);
    if (IMG_SavePNG(SurfaceOf(frame.pixels, frame.width, frame.height).get(), file.c_str()) != 0)
        throw Common::Exception("The picture " + file + " could not be written: " + SDL_GetError());
}

void Draw(World& world) { Screen::Get().Show(world); }

} // namespace Engine
