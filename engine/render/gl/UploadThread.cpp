#include "engine/render/gl/UploadThread.h"
#include "engine/render/gl/Commands.h"
#include <GLES3/gl3.h>

namespace Engine::Gl {

std::unique_ptr<UploadThread> UploadThread::TryStart(const Context& context) {
    std::unique_ptr<UploadThread> started(new UploadThread(context));
    auto hasContext = started->_hasContext.get_future();
    started->_thread = std::jthread(std::bind_front(&UploadThread::Work, started.get()));
    return hasContext.get() ? std::move(started) : nullptr;
}

std::future<Texture> UploadThread::Create(std::move_only_function<Texture()> create) {
    const std::lock_guard lock(_mutex);
    _added.notify_one();
    return _tasks
        .emplace_back([create = std::move(create)] mutable {
            auto texture = create();
            glBindTexture(GL_TEXTURE_2D, 0); // or this context would keep it in memory after the other has deleted it
            Finish();                        // only what has been executed is visible to other contexts
            return texture;
        })
        .get_future();
}

void UploadThread::Work(std::stop_token stop) {
    const bool hasContext = _context.MakeCurrent();
    _hasContext.set_value(hasContext);
    if (!hasContext) return;
    for (std::unique_lock lock(_mutex); _added.wait(lock, stop, [this] { return !_tasks.empty(); }); lock.lock()) {
        auto task = std::move(_tasks.front());
        _tasks.pop_front();
        lock.unlock();
        task();
    }
    _context.Release();
    EndThread();
}

} // namespace Engine::Gl
