#include "engine/render/cache/RasterWorkers.h"
#include "engine/render/cache/Heap.h"
#include <algorithm>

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
    const unsigned count = std::clamp(std::thread::hardware_concurrency() / 2, 2u, 4u);
    for (unsigned i = 0; i < count; ++i)
        _threads.emplace_back([this, makesLarge = i < count / 2](std::stop_token stop) { Work(stop, makesLarge); });
}

void RasterWorkers::Add(std::shared_ptr<RasterJob> job, float pixels) {
    const std::lock_guard lock(_mutex);
    _jobs.emplace(std::min(pixels, LargeRasterArea + 1), std::move(job));
    ++(pixels > LargeRasterArea ? _backlog.large : _backlog.small);
    _pixelsSinceTrim += pixels;
    _added.notify_all(); // not every thread takes each job
}

RasterWorkers::Backlog RasterWorkers::backlog() const {
    const std::lock_guard lock(_mutex);
    return _backlog;
}

void RasterWorkers::Work(std::stop_token stop, bool makesLarge) {
    std::unique_lock lock(_mutex);
    const auto next = [&] {
        const auto firstLarge = _jobs.upper_bound(LargeRasterArea);
        if (makesLarge && firstLarge != _jobs.end()) return firstLarge;
        return firstLarge == _jobs.begin() ? _jobs.end() : _jobs.begin();
    };
    while (_added.wait(lock, stop, [&] { return next() != _jobs.end(); }) && !stop.stop_requested()) {
        const auto found = next();
        const bool large = found->first > LargeRasterArea;
        const auto job = std::move(_jobs.extract(found).mapped());
        lock.unlock();
        job->Run();
        lock.lock();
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
