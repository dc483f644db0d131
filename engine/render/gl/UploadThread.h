#pragma once
#include "engine/render/gl/Texture.h"
#include "engine/render/gl/Window.h"
#include <condition_variable>
#include <deque>
#include <functional>
#include <future>
#include <thread>

namespace Engine::Gl {

/// Creates textures in a second context on a thread of its own, because a large one can take a driver longer than a
/// frame. The first context may use them as soon as they are returned, and must be the one to destroy them.
class UploadThread {
public:
    /// Null if the driver has no such second context. The first one must be current on the calling thread.
    static std::unique_ptr<UploadThread> TryStart(const Context& context);

    /// May be called on any thread.
    std::future<Texture> Create(std::move_only_function<Texture()> create);

private:
    explicit UploadThread(const Context& context) : _context(context) {}
    void Work(std::stop_token stop);

    SharedContext _context;
    std::promise<bool> _hasContext;
    std::mutex _mutex;
    std::condition_variable_any _added;
    std::deque<std::packaged_task<Texture()>> _tasks;
    std::jthread _thread; // declared last, so stopped first
};

} // namespace Engine::Gl
