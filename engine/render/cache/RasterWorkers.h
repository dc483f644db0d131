#pragma once
#include "engine/render/cache/PreparedRaster.h"
#include <atomic>
#include <chrono>
#include <condition_variable>
#include <functional>
#include <future>
#include <map>
#include <thread>

namespace Engine {

/// The rasterizing of one texture at one size. Whoever comes first runs it: a worker, or the thread that needs it.
class RasterJob {
public:
    /// What `prepare` refers to must live until the job is done or its workers are destroyed.
    explicit RasterJob(std::function<PreparedRaster()> prepare);

    /// Does nothing if another thread has begun it.
    void Run();
    bool done() const { return WaitFor({}); }
    /// Returns whether it is done.
    bool WaitFor(std::chrono::nanoseconds limit) const;
    /// Runs it or waits for it. Throws what rasterizing threw. Call it once.
    PreparedRaster Take();

private:
    std::packaged_task<PreparedRaster()> _task;
    std::future<PreparedRaster> _result;
    std::atomic_flag _begun;
};

/// In pixels. Frames do not wait for a larger raster: a coarse one stands in for it.
constexpr float LargeRasterArea = 350 * 350;

/// A thread pool for raster jobs. Half of the threads begin with the large ones in the order in which they are asked
/// for, so that a ground comes before what stands on it. The others begin with the smallest, and leave the large ones
/// alone. When they have done much and are idle again, the last one trims the heap.
class RasterWorkers {
public:
    RasterWorkers();
    void Add(std::shared_ptr<RasterJob> job, float pixels);
    /// The jobs that are waiting or running.
    struct Backlog {
        int small = 0, large = 0;
    };
    Backlog backlog() const;

private:
    void Work(std::stop_token stop, bool makesLarge);

    mutable std::mutex _mutex;
    std::condition_variable_any _added;
    /// By their pixels. Large ones share a key, and so keep their order.
    std::multimap<float, std::shared_ptr<RasterJob>> _jobs;
    Backlog _backlog;
    float _pixelsSinceTrim = 0;
    std::vector<std::jthread> _threads; // declared last, so stopped first
};

} // namespace Engine
