#pragma once
#include <filesystem>
#include <future>
#include <mutex>
#include <optional>
#include <string>
#include <string_view>

namespace Common {

/// A JSON file that the main thread saves without waiting for the disk. What `Write` has returned from survives the
/// end of the process. The previous content stays in a backup until a background thread has synced the new one, so a
/// power failure leaves one of the two.
class SaveFile {
public:
    explicit SaveFile(std::filesystem::path path);
    /// Waits for the sync.
    ~SaveFile() = default;

    /// Nothing when there is no such file. Both throw a FileException.
    std::optional<std::string> Read() const;
    void Write(std::string_view text);
    void Erase();

    const std::filesystem::path& path() const { return _path; }

private:
    const std::filesystem::path _path, _backup;
    std::mutex _mutex;       // for the backup and `_version`
    int _version = 0;        // counts the writes
    std::future<void> _sync; // declared last, so joined first
};

} // namespace Common
