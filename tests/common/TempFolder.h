#pragma once
#include "common/numbers/Guid.h"
#include <filesystem>

/// A unique temporary folder, removed on destruction.
struct TempFolder {
    const std::filesystem::path path = std::filesystem::temp_directory_path() / Common::Guid::New().ToString();
    TempFolder() { create_directories(path); }
    TempFolder(const TempFolder&) = delete;
    ~TempFolder() {
        std::error_code ignored; // what still runs may be saving into it
        remove_all(path, ignored);
    }
};
