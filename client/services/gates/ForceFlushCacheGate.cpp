#include "client/services/gates/ForceFlushCacheGate.h"
#include "client/foundation/log/ILog.h"
#include "client/platform/IVantorService.h"
#include "client/platform/adapters/IAppConfigurationAdapter.h"
#include "engine/device/Folders.h"

namespace Korvane::Client {

/// Deletes all .json files recursively. Symbolic links are not followed: their targets may be outside the folder.
static void EraseJsonFiles(const std::filesystem::path& folder) {
    std::vector<std::filesystem::path> found;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
        if (entry.path().extension() == ".json" && !entry.is_symlink() && entry.is_regular_file())
            found.push_back(entry.path());
    for (const auto& file : found) std::filesystem::remove(file);
}

Task<> ForceFlushCacheGate::TryFlushingCache() {
    auto* configuration = _platform.AppConfigurationAdapter();
    if (!configuration) co_return;
    const auto remote = co_await configuration->Fetch();
    const auto folder = Engine::Folders::Data();
    if (!remote || !remote->ForceFlushCache || !std::filesystem::exists(folder)) co_return;
    EraseJsonFiles(folder);
    Log::Instance().Info("Force flush cache files!");
}

} // namespace Korvane::Client
