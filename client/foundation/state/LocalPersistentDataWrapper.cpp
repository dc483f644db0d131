/*
 * Does the text part of saving and loading, beneath the JSON templates, with one SaveFile per path
 * that is shared by all callers in a world.
 */
#include "client/foundation/state/LocalPersistentDataWrapper.h"
#include "common/data/Files.h"
#include "common/data/SaveFile.h"
#include "engine/device/Folders.h"
#include "engine/frame/World.h"
#include <map>

namespace Korvane::Client {

struct OpenSaveFiles {
    std::map<std::filesystem::path, SaveFile> byPath;
};

static SaveFile& SaveFileNamed(const std::string& fileName) {
    const auto path = Engine::Folders::Data() / fileName;
    // The second path constructs the SaveFile, and only if the key is new. Map nodes don't move,
    // so the returned reference outlasts later insertions.
    return Engine::World::Get().Singleton<OpenSaveFiles>().byPath.try_emplace(path, path).first->second;
}

void LocalPersistentDataWrapper::Write(const std::string& fileName, const std::string& text) {
    CatchAndLog("saving " + fileName, [&] { SaveFileNamed(fileName).Write(text); });
}

std::string LocalPersistentDataWrapper::Read(const std::string& fileName) {
    const auto& file = SaveFileNamed(fileName);
    if (auto text = file.Read()) return std::move(*text);
    // TryLoad turns this into an empty result.
    throw FileException("LocalPersistentDataWrapper: File not found! - " + file.path().string());
}

void LocalPersistentDataWrapper::Erase(const std::string& fileName) { SaveFileNamed(fileName).Erase(); }

} // namespace Korvane::Client
