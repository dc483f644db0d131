#pragma once
#include <filesystem>

namespace Engine {

struct Folders {
    /// The app's private, writable folder for persistent data. Throws a FileException if there is none.
    static const std::filesystem::path& Data();
    /// For tests and for several players on one machine. Creates the folder if necessary, for its owner alone.
    static void SetData(std::filesystem::path folder);
    /// The read-only data shipped with the app.
    static const std::filesystem::path& Packaged();
    /// Finds a folder that ships with the program, such as "content": beside the executable or in a folder above it.
    /// Throws a FileException that says where it is missing.
    static std::filesystem::path Installed(const std::filesystem::path& name);
};

} // namespace Engine
