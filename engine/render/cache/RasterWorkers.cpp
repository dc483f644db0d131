#include "engine/render/cache/RasterWorkers.h"
#include "engine/render/cache/Heap.h"
#include <algorithm>
#include <tuple>
#include <unistd.h>

namespace Engine {

RasterJob::RasterJob(std::function<PreparedRaster()> prepare)
    : _task(std::move(prepare)), _result(_task.get_future()) {}

void RasterJob::Run() {
    if (!_begun.test_and_set()) _task();
}

bool RasterJob::WaitFor(std::chrono::nanoseconds limit) const {
    return _result.wait_for(limit) == std::future_status::ready;
}

PreparedRaster RasterJob::Take() {
    Run();
    return _result.get();
}

RasterWorkers::RasterWorkers() {
    // Without a graphics card the driver draws with as many threads as there are cores. More workers would delay them.
    const unsigned count = std::clamp(std::thread::hardware_concurrency() / 2, 1u, 4u);
    _largeSlots = (count + 1) / 2;
    for (unsigned i = 0; i < count; ++i) _threads.emplace_back([this](std::stop_token stop) { Work(stop); });
}

void RasterWorkers::Add(std::shared_ptr<RasterJob> job, float pixels) {
    const std::lock_guard lock(_mutex);
    _jobs.emplace(pixels, std::move(job));
    ++(pixels > LargeRasterArea ? _backlog.large : _backlog.small);
    _pixelsSinceTrim += pixels;
    _added.notify_one();
}

RasterWorkers::Backlog RasterWorkers::backlog() const {
    const std::lock_guard lock(_mutex);
    return _backlog;
}

void RasterWorkers::Work(std::stop_token stop) {
    std::ignore = nice(10); // applies to this thread alone
    std::unique_lock lock(_mutex);
    const auto nextIsLarge = [this] { return _jobs.begin()->first > LargeRasterArea; };
    const auto canStart = [&] { return !_jobs.empty() && (_largeSlots > 0 || !nextIsLarge()); };
    while (_added.wait(lock, stop, canStart) && !stop.stop_requested()) {
        const bool large = nextIsLarge();
        _largeSlots -= large;
        const auto job = std::move(_jobs.extract(_jobs.begin()).mapped());
        lock.unlock();
        job->Run();
        lock.lock();
        _largeSlots += large;
        --(large ? _backlog.large : _backlog.small);
        constexpr float PixelsBetweenTrims = 8e6;
        if (_backlog.small + _backlog.large > 0 || _pixelsSinceTrim < PixelsBetweenTrims) continue;
        _pixelsSinceTrim = 0;
        lock.unlock();
        Heap::Trim();
        lock.lock();
    }
}

} // namespace Engine
