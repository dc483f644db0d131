#include "common/data/Files.h"
#include <cerrno>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <fcntl.h>
#include <fstream>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>
#include <vector>

namespace Common {

static FileException Failure(const char* what, const std::filesystem::path& path) {
    return FileException(std::string("Cannot ") + what + " " + path.string() + ": " + std::strerror(errno));
}

std::optional<std::string> ReadFile(const std::filesystem::path& path) {
    std::ifstream file(path, std::ios::binary);
    if (!file && errno == ENOENT) return {};
    std::string content;
    for (char buffer[1 << 16]; file.read(buffer, sizeof buffer) || file.gcount();)
        content.append(buffer, std::size_t(file.gcount()));
    if (!file.eof()) throw Failure("read", path);
    return content;
}

static constexpr std::string_view UnfinishedExtension = ".unfinished";

static void Replace(const std::filesystem::path& path, std::string_view content, ReadableBy readableBy, bool syncs) {
    std::error_code ignored; // a failure shows when the file is created
    std::filesystem::create_directories(path.parent_path(), ignored);
    auto tempPath = path.string() + ".XXXXXX" + std::string(UnfinishedExtension);
    const int descriptor = mkstemps(tempPath.data(), UnfinishedExtension.size()); // readable by its owner only
    std::FILE* file = descriptor < 0 ? nullptr : fdopen(descriptor, "wb");
    if (!file) throw Failure("create", path);
    bool written = std::fwrite(content.data(), 1, content.size(), file) == content.size() && std::fflush(file) == 0 &&
                   (readableBy == ReadableBy::Owner || fchmod(descriptor, 0644) == 0) &&
                   (!syncs || fsync(descriptor) == 0);
    written = std::fclose(file) == 0 && written;
    if (written && std::rename(tempPath.c_str(), path.c_str()) == 0) return;
    const auto failure = Failure("write", path);
    std::remove(tempPath.c_str());
    throw failure;
}

void ReplaceFile(const std::filesystem::path& path, std::string_view content, ReadableBy readableBy) {
    Replace(path, content, readableBy, true);
}

void ReplaceFileUnsynced(const std::filesystem::path& path, std::string_view content) {
    Replace(path, content, ReadableBy::Everybody, false);
}

bool SyncFile(const std::filesystem::path& path) {
    const int descriptor = open(path.c_str(), O_RDONLY | O_CLOEXEC);
    if (descriptor < 0) return false;
    const bool synced = fsync(descriptor) == 0;
    close(descriptor);
    return synced;
}

void RemoveUnfinishedFiles(const std::filesystem::path& folder) {
    using namespace std::filesystem;
    std::error_code ignored;
    std::vector<path> unfinished;
    const auto aMinuteAgo = file_time_type::clock::now() - std::chrono::minutes(1);
    for (recursive_directory_iterator file(folder, ignored), end; file != end; file.increment(ignored))
        if (file->path().extension() == UnfinishedExtension && file->last_write_time(ignored) < aMinuteAgo)
            unfinished.push_back(file->path());
    for (const auto& file : unfinished) remove(file, ignored);
}

std::unique_ptr<FileLock> FileLock::TryAcquire(const std::filesystem::path& path) {
    std::error_code ignored; // a failure shows when the file is created
    std::filesystem::create_directories(path.parent_path(), ignored);
    const int descriptor = open(path.c_str(), O_RDONLY | O_CREAT | O_CLOEXEC, 0600);
    if (descriptor < 0) throw Failure("create", path);
    std::unique_ptr<FileLock> lock(new FileLock(descriptor));
    if (flock(descriptor, LOCK_EX | LOCK_NB) == 0) return lock;
    if (errno == EWOULDBLOCK) return nullptr;
    throw Failure("lock", path);
}

FileLock::~FileLock() { close(_descriptor); }

} // namespace Common
