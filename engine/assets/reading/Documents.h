#pragma once
#include "engine/assets/Fields.h"
#include <filesystem>
#include <functional>
#include <map>

namespace Engine {

using namespace Common;

/// The authored files below one folder, as JSON. Paths have no extension and keep their letter case.
class Documents {
public:
    std::filesystem::path folder = "content";

    bool Has(const std::string& path) const;
    std::vector<std::string> Files(const std::string& folder = "") const; // in order, with those in folders below
    /// As it was written. Throws a ContentError, with the place of its user, when there is none.
    const json::value& Get(const std::string& path, const Place& user = {});

    /// Hands on what the file says once its parameters are filled in with what `user` gives. A failure inside gets the
    /// file and line at which the wrong value stands, be it here or with the user.
    using Reader = std::function<void(const json::value& content, const Place& place, const Parameters& parameters)>;
    void Open(const std::string& path, const json::object& user, const Place& userPlace, const Reader& read);
    void Open(const std::string& path, const Reader& read) { Open(path, {}, {}, read); }

    /// Reads the members of an object that may start from another file of `folder` with "use": what that one says comes
    /// first, and then what this one adds or changes.
    using MemberReader = std::function<void(std::string_view name, const json::value& value, const Place& place,
                                            const Parameters& parameters)>;
    void ReadObject(const json::value& from, const Place& place, std::string_view folder, const MemberReader& read);

private:
    std::filesystem::path FileOf(const std::string& path) const { return folder / (path + ".json"); }
    std::string TextOf(const std::string& path) const;

    std::map<std::string, json::value> _read;
    int _depth = 0; // files that are open, each used by the one before
};

/// The path that a value names: below `folder`, or below the root when it begins with "/".
std::string PathIn(const json::value& from, std::string_view folder, const Place& place);

} // namespace Engine
