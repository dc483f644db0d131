#include "engine/render/Screen.h"
#include "common/errors/Errors.h"
#include "engine/device/Device.h"
#include "engine/frame/FrameSteps.h"
#include "engine/render/textures/TextureCache.h"
#include "engine/render/Printer.h"
#include "engine/render/renderers/Renderer.h"
#include "engine/stage/Camera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Layout.h"
#include <SDL2/SDL.h>
#include <SDL2/SDL_image.h>

namespace Engine {

struct Screen::Pipeline {
    TextureCache cache;
    Painter painter{cache};
    Printer printer;
    Bitmap frame;
};

Screen::Screen() : _pipeline(std::make_unique<Pipeline>()) {}

Screen::~Screen() {
    if (!_window) return;
    SDL_DestroyWindow(_window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

// ---- the window

void Screen::OpenWindow(const std::string& title, vec2 size) {
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0"); // no synthetic mouse events for touches
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) throw Common::Exception(SDL_GetError());
    // On X11 an accelerated framebuffer would only add a copy.
    if (std::string_view(SDL_GetCurrentVideoDriver()) == "x11") SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
    _window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, size.x, size.y,
                               SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (!_window) throw Common::Exception(SDL_GetError());
    UpdateSize();
}

void Screen::UpdateSize() {
    if (!_window) return;
    int width, height, pixels;
    SDL_GetWindowSizeInPixels(_window, &pixels, &height);
    _size = {pixels, height};
    SDL_GetWindowSize(_window, &width, &height);
    _density = float(pixels) / width;
}

void Screen::Run(World& world) {
    constexpr double MaxFrameTime = 1 / 3.; // a stall does not make the game skip ahead
    const double tick = 1. / SDL_GetPerformanceFrequency();
    const auto now = [tick] { return SDL_GetPerformanceCounter() * tick; };
    for (double last = now(), begin; !_closed; last = begin) {
        begin = now();
        world.Frame(std::min(begin - last, MaxFrameTime));
        const double remaining = begin + 1. / DeviceSettings::Get().frameRate - now();
        if (remaining > 0) SDL_Delay(remaining * 1000);
    }
}

// ---- rendering

using Surface = std::unique_ptr<SDL_Surface, void (*)(SDL_Surface*)>;

/// Wraps the pixels in an SDL surface without copying them.
static Surface SurfaceOf(std::span<const std::uint32_t> pixels, int width, int height) {
    return {SDL_CreateRGBSurfaceWithFormatFrom(const_cast<std::uint32_t*>(pixels.data()), width, height, 32, width * 4,
                                               SDL_PIXELFORMAT_RGB888),
            SDL_FreeSurface};
}

const Bitmap& Screen::Draw(World& world, bool waitForRaster) {
    auto& [cache, painter, printer, frame] = *_pipeline;
    painter.waitForRaster = waitForRaster;
    if (vec2(frame.width, frame.height) != _size) frame = Bitmap(_size.x, _size.y);
    const auto drawStack = [&](const Camera& camera) {
        const auto draw = [&](const Camera& each) {
            DrawScene(painter, each);
            DrawCanvases(painter, &each);
        };
        draw(camera);
        for (const auto& overlay : camera.stack)
            if (overlay && overlay->running()) draw(*overlay);
    };
    const auto cameras = world.FindAll<Camera>(false);
    const auto isBaseCamera = [](const Ref<Camera>& camera) {
        return camera->running() && camera->renderType == Camera::RenderType::Base;
    };
    for (const auto& camera : cameras)
        if (isBaseCamera(camera) && camera->target) {
            drawStack(*camera);
            printer.Print(painter.drawList, 0, cache.RenderTargetOf(camera->target));
        }
    for (const auto& camera : cameras)
        if (isBaseCamera(camera) && !camera->target) drawStack(*camera);
    DrawCanvases(painter, nullptr);
    printer.Print(painter.drawList, 0xFF14192B, frame);
    cache.EvictUnused();
    return frame;
}

void Screen::PreloadTextures(SceneObject& hidden) {
    const auto canvas = hidden.GetInParents<Canvas>();
    if (!_window || !canvas || canvas->RenderCamera()) return;
    RebuildLayout(); // lays out its ancestors
    UpdateLayout(hidden);
    auto& painter = _pipeline->painter;
    painter.view = {.size = _size};
    canvas->Draw(painter, hidden);
    painter.drawList = {}; // only the rasterizing that it started is needed
}

void Screen::Present(World& world) {
    if (!_window || SDL_GetWindowFlags(_window) & (SDL_WINDOW_MINIMIZED | SDL_WINDOW_HIDDEN)) return;
    const auto& frame = Draw(world, false);
    if (auto* surface = SDL_GetWindowSurface(_window)) {
        SDL_BlitSurface(SurfaceOf(frame.pixels, frame.width, frame.height).get(), nullptr, surface, nullptr);
        SDL_UpdateWindowSurface(_window);
    }
}

Texture Screen::Capture() {
    const auto& frame = Draw(World::Get(), true);
    Texture result(frame.width, frame.height);
    std::copy_n(frame.pixels.begin(), result.pixels().size(), result.pixels().begin());
    return result;
}

void Screen::Save(const std::string& file) {
    const auto& frame = Draw(World::Get(), true);
    if (IMG_SavePNG(SurfaceOf(frame.pixels, frame.width, frame.height).get(), file.c_str()) != 0)
        throw Common::Exception("The picture " + file + " could not be written: " + SDL_GetError());
}

void Draw(World& world) { Screen::Get().Present(world); }

} // namespace Engine
