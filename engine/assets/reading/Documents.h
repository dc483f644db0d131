#pragma once
#include "engine/assets/Fields.h"
#include <filesystem>
#include <functional>
#include <map>

namespace Engine {

using namespace Common;

/// The JSON files under one folder. Paths have no extension and are case-sensitive.
class Documents {
public:
    std::filesystem::path folder = "content";

    bool Has(const std::string& path) const;
    std::vector<std::string> Files(const std::string& folder = "") const; // sorted, recursive
    /// The file with its parameters unexpanded. Throws a ContentError at the referrer's place if it is missing.
    const json::value& Get(const std::string& path, const JsonLocation& referrer = {});

    /// Calls `read` with the file's content, its parameters filled in from `arguments`. Errors get the file and line of
    /// the wrong value, in this file or in the caller's.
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
    std::filesystem::path FileOf(const std::string& path) const { return folder / (path + ".json"); }
    std::string TextOf(const std::string& path) const;

    std::map<std::string, json::value> _cache;
    int _depth = 0; // nesting depth of "use", to detect cycles
};

/// Resolves a path value: relative to `folder`, or to the root if it starts with "/".
std::string PathIn(const json::value& from, std::string_view folder, const JsonLocation& location);

} // namespace Engine
