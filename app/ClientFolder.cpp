#include "app/ClientFolder.h"
#include "common/data/Files.h"
#include "common/http/HttpTransport.h"
#include <algorithm>
#include <boost/algorithm/string/case_conv.hpp>
#include <regex>
#include <vector>

namespace Korvane {
namespace fs = std::filesystem;

/// Leaves out the scheme, for servers move from http to https, and a user with a password, which may change. An escaped
/// address has no "/", so it can't lead elsewhere.
static std::string FolderNameOf(const std::string& escapedAddress) {
    constexpr int MaxLength = 200; // file systems take 255
    static const std::regex ignored("^https?%3a%2f%2f(((?!%2f).)*%40)?|(%2f)+$");
    return "client-" + std::regex_replace(boost::to_lower_copy(escapedAddress), ignored, "").substr(0, MaxLength);
}

/// Older versions kept everything in "client", with a cache for each server and "local" for the local gateway. The
/// account there is the last player's: the local one's if its save holds the same token, otherwise that of the server
/// with the newest cache. Another start may do the same at this moment.
static void MoveOldAccount(const fs::path& folder) {
    const auto shared = folder / "client", caches = shared / "GameData";
    std::vector<fs::path> servers;
    std::error_code ignored;
    for (const auto& cache : fs::directory_iterator(caches, ignored))
        if (cache.is_directory() && cache.path().filename() != "local") servers.push_back(cache);
    if (servers.empty()) return;
    const auto last = std::ranges::max(servers, {}, [&](const auto& cache) { return last_write_time(cache, ignored); });
    const auto own = folder / FolderNameOf(last.filename());
    const auto token = Common::ReadFile(shared / "Dunmar" / "Korvane" / "RefreshToken");
    const auto localPlayer = Common::ReadFile(folder / "gateway" / "player.json");
    if (exists(own) || (token && localPlayer && localPlayer->contains(*token))) {
        remove_all(caches, ignored);
    } else {
        std::error_code failure;
        rename(shared, own, failure);
        if (!exists(own)) throw Common::FileException("Cannot rename " + shared.string() + ": " + failure.message());
        remove_all(own / "GameData", ignored);
    }
}

fs::path ClientFolder(const fs::path& folder, const std::string& server) {
    MoveOldAccount(folder);
    return folder / (server.empty() ? "client" : FolderNameOf(Common::EscapeUri(server)));
}

} // namespace Korvane
