#include "engine/render/gl/RenderThread.h"
#include "common/errors/Errors.h"
#include "engine/render/gl/Window.h"
#include <algorithm>
#include <utility>

namespace Engine::Gl {

std::span<const std::byte> CommandList::Copy(std::span<const std::byte> data) {
    const std::span copy(static_cast<std::byte*>(_arena.allocate(data.size())), data.size());
    std::ranges::copy(data, copy.begin());
    return copy;
}

void CommandList::Execute() {
    for (const auto& [function, callAndDestroy] : _commands) callAndDestroy(function);
    _commands.clear();
    _arena.release();
}

// ---- the thread

/// Stands in for the context that would be current on this thread.
static thread_local RenderThread* currentRenderThread = nullptr;

RenderThread* RenderThread::Current() { return currentRenderThread; }

RenderThread::RenderThread(const Context& context) : _context(context) {
    _context.Release();
    std::packaged_task takeContext([this] { return _context.MakeCurrent(); });
    auto hasContext = takeContext.get_future();
    _thread = std::jthread([this, takeContext = std::move(takeContext)](std::stop_token stop) mutable {
        takeContext();
        Work(stop);
    });
    if (!hasContext.get())
        throw Common::Exception("OpenGL ES cannot draw on a second thread here, but --headless plays without drawing.");
    currentRenderThread = this;
}

RenderThread::~RenderThread() {
    Submit();
    _thread.request_stop();
    _thread.join();
    currentRenderThread = nullptr;
    _context.MakeCurrent();
}

void RenderThread::Submit() {
    WaitUntilIdle();
    {
        const std::lock_guard lock(_mutex);
        _submitted = std::exchange(_recording, _recording == &_lists[0] ? &_lists[1] : &_lists[0]);
    }
    _changed.notify_one();
}

bool RenderThread::idle() const {
    const std::lock_guard lock(_mutex);
    return !_submitted;
}

void RenderThread::WaitUntilIdle() {
    std::unique_lock lock(_mutex);
    _changed.wait(lock, [this] { return !_submitted; });
}

void RenderThread::Work(std::stop_token stop) {
    for (std::unique_lock lock(_mutex); _changed.wait(lock, stop, [this] { return _submitted != nullptr; });) {
        auto& list = *_submitted;
        lock.unlock();
        list.Execute();
        lock.lock();
        _submitted = nullptr;
        _changed.notify_one();
    }
    _context.Release();
    EndThread();
}

std::span<const std::byte> KeepForCommand(std::span<const std::byte> data) {
    return currentRenderThread ? currentRenderThread->recording().Copy(data) : data;
}

} // namespace Engine::Gl
