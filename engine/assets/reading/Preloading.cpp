#include "engine/assets/reading/Preloading.h"
#include "common/tasks/Waits.h"
#include "engine/assets/Content.h"
#include "engine/render/Screen.h"

namespace Engine {

struct LoadingTime {
    std::optional<std::uint64_t> frame;
    std::chrono::steady_clock::time_point end;
};

bool HasLoadingTime() {
    constexpr std::chrono::milliseconds PerFrame(4);
    if (!Screen::Get().hasWindow()) return true;
    auto& world = World::Get();
    auto& [frame, end] = world.Singleton<LoadingTime>();
    const auto now = std::chrono::steady_clock::now();
    if (std::exchange(frame, world.frame) != world.frame) end = now + PerFrame;
    return now < end;
}

Task<> PreloadDocuments() {
    const auto files = co_await RunOnWorker([folder = Content::Get().folder] {
        return std::make_shared<DocumentSet>(DocumentSet::ReadFolder(folder)); // because a task's result is copied
    });
    Content::Get().Preload(std::move(*files));
}

Task<> PreloadContent(std::string folder) {
    for (const auto& path : Content::Get().Files(folder)) {
        while (!HasLoadingTime()) co_await NextFrame();
        try {
            Content::Get().ReadFile(path);
        } catch (const ContentError&) {
            continue;
        }
    }
}

} // namespace Engine
