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
/// account there is that of the last server, unless "local" is there: playing alone replaced it, for good. Another
/// start may do the same at this moment.
static void MoveOldAccount(const fs::path& folder) {
    const auto shared = folder / "client", caches = shared / "GameData";
    const bool isLocal = exists(caches / "local"); // before the others are listed, for they disappear together
    std::vector<fs::path> servers;
    std::error_code ignored;
    for (const auto& cache : fs::directory_iterator(caches, ignored))
        if (cache.is_directory()) servers.push_back(cache);
    if (servers.empty()) return;
    const auto last = std::ranges::max(servers, {}, [&](const auto& cache) { return last_write_time(cache, ignored); });
    const auto own = folder / FolderNameOf(last.filename());
    if (isLocal || exists(own)) {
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
