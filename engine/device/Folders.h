#pragma once
#include <filesystem>

namespace Engine {

struct Folders {
    /// What the app keeps between runs: writable, and ours alone.
    static const std::filesystem::path& Data();
    /// For tests, and for several players on one machine. The folder is made when there is none.
    static void SetData(std::filesystem::path folder);
    /// What the app brings along, to be read only.
    static const std::filesystem::path& Packaged();
};

} // namespace Engine
