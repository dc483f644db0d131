#include "engine/device/Folders.h"
#include "engine/assets/Content.h"
#include "engine/frame/World.h"
#include <SDL2/SDL_filesystem.h>
#include <SDL2/SDL_stdinc.h>

namespace Engine {

struct DataFolder {
    std::filesystem::path path;
};

const std::filesystem::path& Folders::Data() {
    auto& data = World::Get().Singleton<DataFolder>().path;
    if (data.empty()) {
        const std::unique_ptr<char, void (*)(void*)> preferred(SDL_GetPrefPath("", "korvane"), SDL_free);
        SetData(preferred ? preferred.get() : "data");
    }
    return data;
}

void Folders::SetData(std::filesystem::path folder) {
    create_directories(folder);
    World::Get().Singleton<DataFolder>().path = std::move(folder);
}

const std::filesystem::path& Folders::Packaged() { return Content::Get().folder; }

} // namespace Engine
