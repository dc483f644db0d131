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

/// The local player's save has the token of its account, too. If there is none, the account may be that of a deleted
/// player, whom no server would let in.
static bool IsLocalAccount(const fs::path& folder) {
    const auto player = Common::ReadFile(folder / "gateway" / "player.json");
    std::error_code ignored;
    for (fs::recursive_directory_iterator file(folder / "client", ignored), end; file != end; file.increment(ignored))
        if (player && file->path().filename() == "RefreshToken")
            return player->contains('"' + Common::ReadFile(*file).value_or("") + '"');
    return true;
}

/// Older versions kept everything in "client", with a cache for each server and "local" for the local gateway. Whoever
/// played last there has replaced the account. Another start may do the same at this moment.
static void MoveOldAccount(const fs::path& folder) {
    const auto shared = folder / "client", caches = shared / "GameData";
    // Before the others are listed, for they disappear together.
    const bool isLocal = exists(caches / "local") && IsLocalAccount(folder);
    std::vector<fs::path> servers;
    std::error_code ignored;
    for (const auto& cache : fs::directory_iterator(caches, ignored))
        if (cache.is_directory()) servers.push_back(cache);
    if (servers.empty()) return;
    const auto isServer = [](const fs::path& cache) { return cache.filename() != "local"; };
    const auto last = std::ranges::max(
        servers, {}, [&](const auto& cache) { return std::pair(isServer(cache), last_write_time(cache, ignored)); });
    const auto own = folder / FolderNameOf(last.filename());
    if (isLocal || !isServer(last) || exists(own)) {
        const auto unused = shared / "GameData-old";
        rename(caches, unused, ignored);
        remove_all(unused, ignored);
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
