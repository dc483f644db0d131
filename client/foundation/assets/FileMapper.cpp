#include "client/foundation/assets/FileMapper.h"
#include "common/checks/Checks.h"
#include <algorithm>

namespace Korvane::Client {

std::string FileMapper::CreateKey(const std::string& relativePath, const std::string& filename) const {
    auto path = Common::VerifyNotEmpty(relativePath, "relativePath");
    std::ranges::replace(path, '\\', '/');
    auto name = Common::VerifyNotEmpty(filename, "filename");
    if (auto changed = KeyName ? KeyName(name) : ""; !changed.empty()) name = std::move(changed);
    const auto passes = [&](const std::string& folder) { return path.starts_with(folder); };
    const auto end = path.find('/');
    if (end == std::string::npos || end == 0 || std::ranges::any_of(PassthroughFolderNames, passes)) return name;
    return path.substr(0, end) + "_" + name;
}

FileMap FileMapper::GenerateMap(const std::filesystem::path& folder) const {
    if (!is_directory(folder)) throw Common::ArgumentException("There is no folder " + folder.string() + ".", "folder");
    FileMap map;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
        if (const auto& file = entry.path(); entry.is_regular_file() && (!Filter || Filter(file)))
            map[CreateKey(file.lexically_relative(folder).generic_string(), file.filename().string())] = file.string();
    return map;
}

} // namespace Korvane::Client
