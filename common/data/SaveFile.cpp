#include "common/data/SaveFile.h"
#include "common/data/Files.h"
#include <boost/json/parse.hpp>

namespace Common {

SaveFile::SaveFile(std::filesystem::path path) : _path(std::move(path)), _backup(_path.string() + ".backup") {}

static bool IsWellFormedJson(std::string_view text) {
    boost::system::error_code error;
    boost::json::parse(text, error);
    return !error;
}

std::optional<std::string> SaveFile::Read() const {
    auto text = ReadFile(_path);
    if (text && _version == 0 && !IsWellFormedJson(*text)) // only an earlier run can have left it incomplete
        if (auto previous = ReadFile(_backup)) return previous;
    return text;
}

void SaveFile::Write(std::string_view text) {
    const std::lock_guard lock(_mutex);
    std::error_code error;
    create_hard_link(_path, _backup, error); // a backup that exists is the last content known to be on the disk
    if (error && error != std::errc::file_exists && error != std::errc::no_such_file_or_directory)
        return ReplaceFile(_path, text); // the file system has no links
    ReplaceFileUnsynced(_path, text);
    _sync = std::async(std::launch::async, [this, version = ++_version, previous = std::move(_sync)] mutable {
        previous = {}; // waits for it
        if (!SyncFile(_path)) return;
        const std::lock_guard lock(_mutex);
        if (std::error_code ignored; version == _version) remove(_backup, ignored);
    });
}

void SaveFile::Erase() {
    remove(_backup);
    remove(_path);
}

} // namespace Common
