#pragma once
#include "common/errors/Errors.h"
#include <filesystem>
#include <memory>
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

/// The same without waiting for the disk. The new content survives the end of the process, however that ends, but a
/// power failure before `SyncFile` may leave the file incomplete.
void ReplaceFileUnsynced(const std::filesystem::path& path, std::string_view content);
/// Waits until the file's content is on the disk. False if that fails.
bool SyncFile(const std::filesystem::path& path);

/// Removes what the writes above leave in a folder and below it when the process is killed. Files of the last minute
/// stay, for another process may be writing them.
void RemoveUnfinishedFiles(const std::filesystem::path& folder);

/// An exclusive lock between processes. It ends with this object or with the process, however that ends.
class FileLock {
public:
    /// Creates the file and its folders. Null if the lock is held elsewhere. Throws a FileException.
    static std::unique_ptr<FileLock> TryAcquire(const std::filesystem::path& path);
    ~FileLock();
    FileLock(const FileLock&) = delete;

private:
    explicit FileLock(int descriptor) : _descriptor(descriptor) {}
    const int _descriptor;
};

} // namespace Common
