#pragma once
#include "common/errors/Errors.h"
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace Common {

struct FileException : Exception {
    using Exception::Exception;
};

/// The content of a file, or nothing when there is no such file. Throws a FileException when it cannot be read.
std::optional<std::string> ReadFile(const std::filesystem::path& path);

enum class ReadableBy { Everybody, Owner };

/// Creates or replaces a file atomically: a reader sees the old or the new content, also after a crash or with
/// concurrent writers. Creates missing folders. Throws a FileException.
void ReplaceFile(const std::filesystem::path& path, std::string_view content,
                 ReadableBy readableBy = ReadableBy::Everybody);

} // namespace Common
