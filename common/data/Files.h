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

/// Creates a file or replaces it as a whole: whoever reads it, at any time, after a crash, or while another process
/// writes it too, finds the old content or the new one. Makes missing folders. Throws a FileException.
void ReplaceFile(const std::filesystem::path& path, std::string_view content,
                 ReadableBy readableBy = ReadableBy::Everybody);

} // namespace Common
