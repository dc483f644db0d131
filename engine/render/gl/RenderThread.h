#pragma once
#include <condition_variable>
#include <future>
#include <memory_resource>
#include <mutex>
#include <span>
#include <thread>
#include <vector>

namespace Engine::Gl {

class Context;

/// Commands that are recorded to be executed later, in order. Those of a usual frame need no allocation.
class CommandList {
public:
    template <class F> void Add(F function) {
        _commands.push_back({_allocator.new_object<F>(std::move(function)), [](void* stored) {
                                 (*static_cast<F*>(stored))();
                                 std::destroy_at(static_cast<F*>(stored));
                             }});
    }
    /// The copy is valid until the commands have been executed.
    std::span<const std::byte> Copy(std::span<const std::byte> data);
    /// Leaves the list empty.
    void Execute();

private:
    struct Command {
        void* function;
        void (*callAndDestroy)(void* function);
    };
    static constexpr std::size_t Capacity = 2 << 20; // what exceeds it comes from the heap

    std::vector<Command> _commands;
    std::unique_ptr<std::byte[]> _buffer = std::make_unique_for_overwrite<std::byte[]>(Capacity);
    std::pmr::monotonic_buffer_resource _arena{_buffer.get(), Capacity};
    std::pmr::polymorphic_allocator<> _allocator{&_arena};
};

/// Takes over the calling thread's context for as long as it lives, so that this thread spends no time in the driver.
/// The thread records one list of commands while the render thread executes the previous one.
class RenderThread {
public:
    /// Throws with a sentence for the player if the driver refuses.
    explicit RenderThread(const Context& context);
    /// Executes what is left and gives the context back.
    ~RenderThread();
    RenderThread(const RenderThread&) = delete;

    /// The one that the calling thread records for; null if it makes its OpenGL calls itself.
    static RenderThread* Current();
    CommandList& recording() { return *_recording; }
    /// Hands over what was recorded. It first waits for the previous list, which limits the latency to one frame.
    void Submit();
    /// Whether it has executed all that was submitted.
    bool idle() const;
    void WaitUntilIdle();

private:
    void Work(std::stop_token stop);

    const Context& _context;
    CommandList _lists[2];
    CommandList* _recording = &_lists[0];
    CommandList* _submitted = nullptr; // until it has been executed; guarded by the mutex
    mutable std::mutex _mutex;
    std::condition_variable_any _changed;
    std::jthread _thread;
};

/// Runs OpenGL calls where the context is: later on the render thread, or at once without one. So the command must not
/// throw, and captures values only.
template <class F> void Enqueue(F command) {
    if (auto* thread = RenderThread::Current())
        thread->recording().Add(std::move(command));
    else
        command();
}

/// Like `Enqueue`, but waits for the command, and returns or throws what it does. It may capture references.
template <class F> auto EnqueueAndWait(F command) {
    std::packaged_task task(std::move(command));
    Enqueue([&task] { task(); });
    if (auto* thread = RenderThread::Current()) thread->Submit(), thread->WaitUntilIdle();
    return task.get_future().get();
}

/// The data, in a place where it stays until the next command that is enqueued has run.
std::span<const std::byte> KeepForCommand(std::span<const std::byte> data);

} // namespace Engine::Gl
