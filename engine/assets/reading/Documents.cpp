#include "engine/assets/reading/Documents.h"
#include "common/data/Files.h"
#include "common/errors/Finally.h"
#include <algorithm>

namespace Engine {

std::string PathIn(const json::value& from, std::string_view folder, const JsonLocation& location) {
    std::string path;
    ReadJson(from, path, location);
    return path.starts_with('/') ? path.substr(1) : std::string(folder) + path;
}

/// The JSON files below a folder, relative to it and without extension.
static std::vector<std::string> ListDocuments(const std::filesystem::path& folder) {
    std::vector<std::string> paths;
    if (is_directory(folder))
        for (const auto& file : std::filesystem::recursive_directory_iterator(folder))
            if (file.path().extension() == ".json")
                paths.push_back(file.path().lexically_relative(folder).replace_extension().string());
    return paths;
}

// ---- sets of files

static DocumentSet ParseDocuments(std::map<std::string, std::string> texts) {
    DocumentSet files{std::move(texts)};
    for (const auto& [path, text] : files.texts) try {
            files.parsed.emplace(path, ParseJson(path, text));
        } catch (const ContentError&) {
            continue; // `Documents::Get` parses it again, and reports the error
        }
    return files;
}

DocumentSet DocumentSet::ReadFolder(const std::filesystem::path& folder) {
    std::map<std::string, std::string> texts;
    for (const auto& path : ListDocuments(folder)) texts[path] = ReadFile(folder / (path + ".json")).value_or("");
    return ParseDocuments(std::move(texts));
}

DocumentSet DocumentSet::ReadArchive(const std::filesystem::path& file) {
    const auto texts = FromJson<OrderedMap<std::string, std::string>>(ReadFile(file).value_or(""));
    return ParseDocuments({texts.begin(), texts.end()});
}

std::string DocumentSet::ToArchive() const { return json::serialize(json::value_from(texts)); }

// ---- files

void Documents::Preload(DocumentSet files) {
    for (auto& [path, value] : files.parsed)
        if (!IsMounted(path)) _cache.try_emplace(path, std::move(value));
}

void Documents::Mount(const std::string& path, DocumentSet files) {
    if (IsMounted(path + "/")) return;
    Unmount(path); // forgets what was read from the folder
    _mountPoints.push_back(path + "/");
    for (auto& [name, text] : files.texts) _mountedTexts[path + "/" + name] = std::move(text);
    for (auto& [name, value] : files.parsed) _cache.try_emplace(path + "/" + name, std::move(value));
}

void Documents::Unmount(const std::string& path) {
    const auto inside = [prefix = path + "/"](const auto& file) { return file.first.starts_with(prefix); };
    std::erase(_mountPoints, path + "/");
    std::erase_if(_mountedTexts, inside);
    std::erase_if(_cache, inside);
}

bool Documents::IsMounted(const std::string& path) const {
    return std::ranges::any_of(_mountPoints, [&](const auto& point) { return path.starts_with(point); });
}

bool Documents::Has(const std::string& path) const {
    if (_cache.contains(path)) return true;
    if (IsMounted(path)) return _mountedTexts.contains(path);
    const bool inside = !path.starts_with('/') && ("/" + path + "/").find("/../") == path.npos;
    return inside && std::filesystem::is_regular_file(FileOf(path));
}

std::vector<std::string> Documents::Files(const std::string& subfolder) const {
    const auto prefix = (std::filesystem::path(subfolder) / "").string();
    std::vector<std::string> files;
    for (const auto& name : ListDocuments(folder / subfolder))
        if (!IsMounted(prefix + name)) files.push_back(prefix + name);
    for (const auto& [path, text] : _mountedTexts)
        if (path.starts_with(prefix)) files.push_back(path);
    std::ranges::sort(files);
    return files;
}

std::string Documents::TextOf(const std::string& path) const {
    if (const auto mounted = _mountedTexts.find(path); mounted != _mountedTexts.end()) return mounted->second;
    return ReadFile(FileOf(path)).value_or("");
}

const Documents::Document& Documents::Get(const std::string& path, const JsonLocation& referrer) {
    const auto known = _cache.find(path);
    if (known != _cache.end()) return known->second;
    if (!Has(path)) {
        const auto files = Files();
        throw ContentError(referrer, "there is no file \"" + path + "\"" +
                                         DidYouMean(path, std::vector<std::string_view>(files.begin(), files.end())));
    }
    return _cache.emplace(path, ParseJson(path + ".json", TextOf(path))).first->second;
}

// ---- parameters

/// Parses a "$name:default" value into name and default.
static std::optional<std::pair<std::string_view, std::string_view>> ParseParameter(std::string_view text) {
    if (text.size() < 2 || text[0] != '$' || !std::isalpha(text[1])) return {};
    const std::string_view parameter = text.substr(1);
    const auto colon = std::min(parameter.find(':'), parameter.size());
    return std::pair(parameter.substr(0, colon), parameter.substr(std::min(colon + 1, parameter.size())));
}

static auto ParameterIn(const json::value& value) {
    return ParseParameter(value.is_string() ? std::string_view(value.get_string()) : "");
}

static void CollectParameters(const json::value& value, Parameters& parameters) {
    if (const auto* object = value.if_object()) {
        for (const auto& [key, each] : *object) {
            if (const auto parameter = ParseParameter(key)) parameters.emplace(parameter->first);
            CollectParameters(each, parameters);
        }
    } else if (const auto* list = value.if_array()) {
        for (const auto& each : *list) CollectParameters(each, parameters);
    } else if (const auto parameter = ParameterIn(value)) {
        parameters.emplace(parameter->first);
    }
}

Documents::Document::Document(json::value parsed) : content(std::move(parsed)) {
    CollectParameters(content, parameters);
}

/// A key can be a parameter too, so that the caller chooses the type of a component whose fields the file sets.
static std::string_view ExpandKey(std::string_view key, const json::object& arguments) {
    const auto parameter = ParseParameter(key);
    if (!parameter) return key;
    const auto* given = arguments.if_contains(parameter->first);
    return given && given->is_string() ? std::string_view(given->get_string()) : parameter->second;
}

static json::value Expand(const json::value& value, const json::object& arguments, const json::storage_ptr& memory) {
    if (const auto* object = value.if_object()) {
        json::object result(object->size(), memory);
        for (const auto& [key, each] : *object)
            result.emplace(ExpandKey(key, arguments), Expand(each, arguments, memory));
        return result;
    }
    if (const auto* list = value.if_array()) {
        json::array result(memory);
        result.reserve(list->size());
        for (const auto& each : *list) result.push_back(Expand(each, arguments, memory));
        return result;
    }
    const auto parameter = ParameterIn(value);
    if (!parameter) return json::value(value, memory);
    const auto [name, fallback] = *parameter;
    if (const auto* given = arguments.if_contains(name)) return json::value(*given, memory);
    boost::system::error_code error;
    auto parsed = json::parse(fallback, error, memory);
    return error ? json::value(fallback, memory) : std::move(parsed);
}

/// If a place in the file is inside a parameter that the caller supplied, returns the corresponding place in the
/// caller's arguments; otherwise "".
static std::string LocationInArguments(const json::value& file, std::string_view location,
                                       const json::object& arguments) {
    const auto* value = &file;
    while (value) {
        if (const auto parameter = ParameterIn(*value))
            return arguments.contains(parameter->first) ? std::string(parameter->first) + std::string(location) : "";
        if (location.empty()) break;
        const auto end = std::min(location.find('/', 1), location.size());
        const std::string step(location.substr(1, end - 1));
        location.remove_prefix(end);
        value = value->is_object()  ? value->get_object().if_contains(step)
                : value->is_array() ? value->get_array().if_contains(std::stoul(step))
                                    : nullptr;
    }
    return "";
}

void Documents::Open(const std::string& path, const json::object& arguments, const JsonLocation& callerLocation,
                     const Reader& read) {
    if (_depth > 50) throw ContentError(callerLocation, "\"" + path + "\" uses itself");
    const auto& [file, parameters] = Get(path, arguments.contains("use") ? callerLocation["use"] : callerLocation);
    ++_depth;
    const Finally close([this] { --_depth; });
    try {
        if (parameters.empty()) return read(file, JsonLocation(), parameters);
        json::monotonic_resource memory(8 << 10);
        read(Expand(file, arguments, &memory), JsonLocation(), parameters);
    } catch (const ContentError& error) {
        if (error.hasFileAndLine) throw;
        if (const auto location = LocationInArguments(file, error.location, arguments); !location.empty())
            throw ContentError(callerLocation[location], error.what());
        const auto line = std::to_string(std::max(1, LineOf(TextOf(path), error.location)));
        throw ContentError(path + ".json:" + line + ": " + error.what(), true);
    }
}

void Documents::ReadObject(const json::value& from, const JsonLocation& location, std::string_view folder,
                           const MemberReader& read) {
    const auto& object = *ExpectObject(from, location);
    const auto* given = &NoParameters;
    if (const auto* use = object.if_contains("use"))
        Open(PathIn(*use, folder, location["use"]), object, location,
             [&](const json::value& used, const JsonLocation& usedLocation, const Parameters& parameters) {
                 ReadObject(used, usedLocation, folder, read);
                 given = &parameters;
             });
    for (const auto& [key, value] : object)
        if (key != "use" && key != "type" && !given->contains(key)) read(key, value, location, *given);
}

} // namespace Engine
