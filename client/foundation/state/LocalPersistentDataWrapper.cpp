#include "client/foundation/state/LocalPersistentDataWrapper.h"
#include "common/data/Files.h"
#include "engine/device/Folders.h"

namespace Korvane::Client {

static std::filesystem::path PathOf(const std::string& fileName) { return Engine::Folders::Data() / fileName; }

void LocalPersistentDataWrapper::Write(const std::string& fileName, const std::string& text) {
    ReplaceFile(PathOf(fileName), text);
}

std::string LocalPersistentDataWrapper::Read(const std::string& fileName) {
    const auto path = PathOf(fileName);
    if (auto text = ReadFile(path)) return std::move(*text);
    throw FileException("LocalPersistentDataWrapper: File not found! - " + path.string());
}

void LocalPersistentDataWrapper::Erase(const std::string& fileName) { std::filesystem::remove(PathOf(fileName)); }

} // namespace Korvane::Client
