#pragma once
#include "engine/assets/Fields.h"
#include "engine/device/Folders.h"
#include <filesystem>
#include <functional>
#include <map>
#include <unordered_map>

namespace Engine {

using namespace Common;

/// Files that were read apart from `Documents`, by their paths relative to the folder or archive they came from.
struct DocumentSet {
    std::map<std::string, std::string> texts;
    std::map<std::string, json::value> parsed; // lacks malformed files, whose errors are reported when they are used

    /// These read and parse on any thread. They throw a FileException or a FormatException.
    static DocumentSet ReadFolder(const std::filesystem::path& folder);
    /// An archive is a JSON object with the text of each file under its path.
    static DocumentSet ReadArchive(const std::filesystem::path& file);
    std::string ToArchive() const;
};

inline const Parameters NoParameters;

/// The JSON files under one folder. Paths have no extension and are case-sensitive.
class Documents {
public:
    std::filesystem::path folder = Folders::Installed("content");

    bool Has(const std::string& path) const;
    std::vector<std::string> Files(const std::string& folder = "") const; // sorted, recursive

    /// Takes over files that have been parsed already, except where others are mounted.
    void Preload(DocumentSet files);
    /// Makes the files the content of a sub-folder, in place of what is there. Does nothing if files are mounted there.
    void Mount(const std::string& path, DocumentSet files);
    void Unmount(const std::string& path);

    /// Calls `read` with the file's content, its parameters filled in from `arguments`. Errors get the file and line of
    /// the wrong value, in this file or in the caller's. A missing file is the caller's error. `parameters`
    /// outlives the call; `content` does not.
    using Reader =
        std::function<void(const json::value& content, const JsonLocation& location, const Parameters& parameters)>;
    void Open(const std::string& path, const json::object& arguments, const JsonLocation& callerLocation,
              const Reader& read);
    void Open(const std::string& path, const Reader& read) { Open(path, {}, {}, read); }

    /// Reads the members of an object that may extend another file of `folder` with "use": the base file's members
    /// first, then this object's.
    using MemberReader = std::function<void(std::string_view name, const json::value& value,
                                            const JsonLocation& location, const Parameters& parameters)>;
    void ReadObject(const json::value& from, const JsonLocation& location, std::string_view folder,
                    const MemberReader& read);

private:
    struct Document {
        explicit Document(json::value parsed);
        json::value content; // with its parameters unexpanded
        Parameters parameters;
    };
    const Document& Get(const std::string& path, const JsonLocation& referrer);
    std::filesystem::path FileOf(const std::string& path) const { return folder / (path + ".json"); }
    std::string TextOf(const std::string& path) const;
    bool IsMounted(const std::string& path) const;

    std::vector<std::string> _mountPoints;            // each ends with "/"
    std::map<std::string, std::string> _mountedTexts; // by path
    std::unordered_map<std::string, Document> _cache;
    int _depth = 0; // nesting depth of "use", to detect cycles
};

/// Resolves a path value: relative to `folder`, or to the root if it starts with "/".
std::string PathIn(const json::value& from, std::string_view folder, const JsonLocation& location);

} // namespace Engine
