#pragma once
#include <filesystem>
#include <functional>
#include <map>
#include <string>
#include <vector>

namespace Korvane::Client {

/// File paths by asset key.
using FileMap = std::map<std::string, std::string>;

/// Gives each file below a folder a key: its top folder, "_" and its name.
struct FileMapper {
    std::vector<std::string> PassthroughFolderNames;             // "Android/": the key is the name alone
    std::function<std::string(const std::string& file)> KeyName; // changes the name for the key, unless it returns none
    std::function<bool(const std::filesystem::path& file)> Filter; // none: every file

    /// Throws an ArgumentException if the folder does not exist. If files share a key, the last one wins.
    FileMap GenerateMap(const std::filesystem::path& folder) const;
    std::string CreateKey(const std::string& relativePath, const std::string& filename) const;
};

} // namespace Korvane::Client
