#include "engine/render/Screen.h"
#include "engine/device/Device.h"
#include "engine/frame/FrameSteps.h"
#include "engine/render/FramePacing.h"
#include "engine/render/RenderProfile.h"
#include "engine/render/cache/Heap.h"
#include "engine/render/gl/Commands.h"
#include "engine/render/pipeline/Pipeline.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Layout.h"
#include <thread>
#include <utility>

namespace Engine {

using namespace std::chrono_literals;
using std::chrono::steady_clock;

/// Enough for the hub and most screens above it, so that the hub is complete when the player goes back.
static constexpr std::size_t TextureBudgetInFrames = 9, MinimumTextureBudget = 70 << 20;

Screen::Screen() : _ending(World::Get().Ending.Subscribe([this] { CloseWindow(); })) {}
Screen::~Screen() = default;

Pipeline& Screen::pipeline() {
    if (!_window) _window = std::make_unique<Gl::Window>();
    if (!_pipeline) {
        _pipeline = std::make_unique<Pipeline>(*_window);
        _coldShaders = ShaderLibrary::Get().Names();
    }
    const auto frameBytes = std::size_t(_size.x * _size.y) * 4;
    const auto wanted = std::max(TextureBudgetInFrames * frameBytes, MinimumTextureBudget);
    _pipeline->device.textures.budget = std::min(wanted, _textureBudget);
    return *_pipeline;
}

void Screen::ResetGraphics() { _pipeline.reset(); }

// ---- the window

void Screen::OpenWindow(const std::string& title, vec2 size) {
    Heap::MapLargeBlocks();
    _pipeline.reset(), _window.reset();
    _window = std::make_unique<Gl::Window>(title, size);
    auto& shaders = ShaderLibrary::Get();
    const Shader* const forSprites[] = {&shaders.LoadOrError(Shader::WithoutMaterial),
                                        &shaders.LoadOrError(Shader::Tinted), &shaders.LoadOrError(Shader::Unscaled),
                                        &shaders.LoadOrError(Shader::Fill)};
    pipeline().device.LinkAhead(forSprites); // or the first frame would wait for the driver to set up its compiler
    _hasWindow = true;
    SyncWithWindow();
}

void Screen::CloseWindow() {
    _pipeline.reset(), _window.reset();
    _hasWindow = false;
}

void Screen::SetSize(vec2 pixels) {
    _size = _windowSize = glm::max(glm::round(pixels), vec2(1));
    if (_size.x < _size.y * _minimumAspectRatio)
        _size.y = std::max(std::floor(_size.x / _minimumAspectRatio + 0.01f), 1.f);
}

void Screen::SetMinimumAspectRatio(float ratio) {
    _minimumAspectRatio = ratio;
    SetSize(_windowSize);
}

void Screen::SyncWithWindow() {
    if (!_hasWindow) return;
    SetSize(_window->pixelSize());
    _density = _window->density();
    Gl::Window::AllowSleep(DeviceSettings::Get().allowsSleep);
}

void Screen::Run(World& world) {
    constexpr double MaxFrameTime = 1 / 3.; // a stall does not make the game skip ahead
    auto& pacing = FramePacing::Get();
    const auto rendererIsBusy = [this] { return _pipeline && !_pipeline->device.idle(); };
    if (pacing.runsExtraFrames()) PreloadTextures();
    for (auto last = steady_clock::now(); !_closed;) {
        const auto begin = steady_clock::now();
        const bool timeStandsStill = pacing.keepsPicture(begin) && !pacing.runsExtraFrames();
        pacing.BeginFrame(begin, rendererIsBusy());
        world.Frame(timeStandsStill ? 0 : std::min(std::chrono::duration<double>(begin - last).count(), MaxFrameTime));
        last = begin;
        if (_hasWindow && pacing.hasSpareTime() && !rendererIsBusy()) WarmUpNextShader();
        std::this_thread::sleep_until(pacing.EndFrame(steady_clock::now()));
    }
}

void Screen::Present(World& world) {
    auto& pacing = FramePacing::Get();
    if (!_hasWindow || !_window->visible() || pacing.skipsDrawing) return;
    auto& current = pipeline();
    if (!pacing.runsExtraFrames()) WarmUpNextShader();
    current.painter.exactRasters = false;
    const auto now = steady_clock::now();
    current.device.textures.waitLimit = pacing.RasterWait(now);
    current.device.ReserveLayerPages(_size);
    const bool mayKeepPicture = pacing.mayKeepPicture(now);
    auto* picture = current.Render(world, _size, !mayKeepPicture);
    pacing.PictureDrawn(current.isComplete(), now);
    if (picture)
        current.device.Present(*picture, *_window, _windowSize, origin()), ++RenderProfile::Get().pictures;
    else
        current.device.Submit();
    if (current.device.context.lost()) ResetGraphics();
}

void Draw(World& world) { Screen::Get().Present(world); }

// ---- preparing

bool Screen::Prepare(SceneObject& hidden) {
    const auto canvas = hidden.GetInParents<Canvas>();
    if (!_hasWindow || !canvas || canvas->RenderCamera()) return true;
    RebuildLayout(); // lays out its ancestors
    UpdateLayout(hidden);
    auto& painter = pipeline().painter;
    painter.Begin({.size = _size});
    canvas->Draw(painter, hidden); // only the rasterizing that it starts is needed
    return painter.drawList().isComplete;
}

void Screen::PreloadTextures() {
    if (!_hasWindow) return;
    RebuildLayout();
    pipeline().RequestRasters(World::Get(), _size);
}

void Screen::WarmUpShaders() {
    while (WarmUpNextShader()) {
    }
}

bool Screen::WarmUpNextShader() {
    auto& device = pipeline().device;
    if (_coldShaders.empty()) return false;
    device.WarmUp(ShaderLibrary::Get().LoadOrError(_coldShaders.back()));
    _coldShaders.pop_back();
    if (_coldShaders.empty()) Gl::ReleaseCompiler();
    return true;
}

// ---- pictures

Texture Screen::Capture() {
    auto& current = pipeline();
    current.painter.exactRasters = true;
    current.device.textures.waitLimit.reset();
    const auto frame = current.Render(World::Get(), _size, true)->Read();
    Texture result(_windowSize.x, _windowSize.y);
    std::ranges::fill(result.pixels(), 0xFF000000);
    auto out = result.pixels().end() - (int(origin().y) + frame.height) * frame.width;
    for (int y = frame.height - 1; y >= 0; --y)
        for (const auto pixel : std::span(frame.pixels).subspan(y * frame.width, frame.width))
            *out++ = 0xFF000000 | (pixel & 0xFF) << 16 | (pixel & 0xFF00) | (pixel >> 16 & 0xFF);
    return result;
}

void Screen::ReleaseTextures() {
    if (!_pipeline) return;
    _pipeline->device.textures.budget = 0; // until the next frame
    _pipeline->device.textures.EndFrame();
    Gl::Finish();
}

void Screen::FinishDrawing() const {
    if (_pipeline) Gl::Finish();
}

std::chrono::nanoseconds Screen::RenderThreadTime() const { return _pipeline ? Gl::EnqueueAndWait(ThreadTime) : 0ns; }

Screen::Statistics Screen::statistics() const {
    if (!_pipeline) return {};
    const auto& device = _pipeline->device;
    const auto [small, large] = device.textures.backlog();
    return {device.drawCalls,   device.textures.rasterCount(), device.textures.bytes(), small, large,
            _coldShaders.size()};
}

} // namespace Engine
