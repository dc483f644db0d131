/*
 * Answers questions about the device through the engine: its memory, the frame rate, which Tick
 * measures and so must run each frame, and its store page.
 */
#include "client/foundation/device/DeviceServices.h"
#include "client/foundation/log/ILog.h"
#include "engine/device/Device.h"
#include "engine/render/FramePacing.h"

namespace Korvane::Client {

std::int64_t SystemInfoAdapter::GetSystemMemorySize() const { return Engine::Device::Get().memoryMegabytes; }

MetricsProvider::MetricsProvider() : _nextPeriod(Engine::World::Get().realTime + FpsMeasurePeriod) {}

void MetricsProvider::Tick() {
    const auto& world = Engine::World::Get();
    // Frames without elapsed real time or without drawing do not count.
    if (world.realDeltaTime > 0 && !Engine::FramePacing::Get().skipsDrawing) ++_accumulator;
    const double now = world.realTime;
    if (now <= _nextPeriod) return;
    // 30 counted frames give int(30 / 0.5) = 60, which holds until the next period ends.
    _currentFps = int(_accumulator / FpsMeasurePeriod);
    _accumulator = 0;
    while (_nextPeriod <= now) _nextPeriod += FpsMeasurePeriod; // the app may have been suspended
}

void MarketplaceRedirector::Redirect() {
    if (!Engine::Device::OpenUrl("market://details?id=" + Engine::Device::Get().package))
        Log::Instance().Warning("[MarketplaceRedirector] There is no store on this device.");
}

} // namespace Korvane::Client
