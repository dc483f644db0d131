#include "engine/device/Folders.h"
#include "common/data/Files.h"
#include "engine/assets/Content.h"
#include "engine/frame/World.h"
#include <SDL2/SDL_error.h>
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
        if (!preferred) throw FileException(std::string("There is no folder for the game's data: ") + SDL_GetError());
        SetData(preferred.get());
    }
    return data;
}

void Folders::SetData(std::filesystem::path folder) {
    create_directories(folder);
    std::error_code ignored; // the folder may be another user's, or its disk may have no permissions
    permissions(folder, std::filesystem::perms::owner_all, ignored);
    World::Get().Singleton<DataFolder>().path = std::move(folder);
}

const std::filesystem::path& Folders::Packaged() { return Content::Get().folder; }

std::filesystem::path Folders::Installed(const std::filesystem::path& name) {
    constexpr int MaxLevelsUp = 2; // from "build/release" to the project's root
    const std::unique_ptr<char, void (*)(void*)> base(SDL_GetBasePath(), SDL_free);
    const auto program = std::filesystem::path(base ? base.get() : "./").parent_path();
    auto folder = program;
    for (int level = 0; level <= MaxLevelsUp; ++level, folder = folder.parent_path())
        if (is_directory(folder / name)) return folder / name;
    throw FileException("The folder \"" + name.string() + "\" is missing. It belongs in " + program.string() +
                        " or in one of the two folders above.");
}

} // namespace Engine
