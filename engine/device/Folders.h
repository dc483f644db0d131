#pragma once
#include <filesystem>

namespace Engine {

struct Folders {
    /// The app's private, writable folder for persistent data.
    static const std::filesystem::path& Data();
    /// For tests and for several players on one machine. Creates the folder if necessary.
    static void SetData(std::filesystem::path folder);
    /// The read-only data shipped with the app.
    static const std::filesystem::path& Packaged();
};

} // namespace Engine
