#include "engine/assets/reading/Documents.h"
#include "common/errors/Finally.h"
#include <fstream>
#include <sstream>

namespace Engine {

std::string PathIn(const json::value& from, std::string_view folder, const Place& place) {
    std::string path;
    ReadJson(from, path, place);
    return path.starts_with('/') ? path.substr(1) : std::string(folder) + path;
}

// ---- files

bool Documents::Has(const std::string& path) const {
    const bool inside = !path.starts_with('/') && ("/" + path + "/").find("/../") == path.npos;
    return inside && std::filesystem::is_regular_file(FileOf(path));
}

std::vector<std::string> Documents::Files(const std::string& below) const {
    std::vector<std::string> files;
    if (is_directory(folder / below))
        for (const auto& file : std::filesystem::recursive_directory_iterator(folder / below))
            if (file.path().extension() == ".json")
                files.push_back(relative(file.path(), folder).replace_extension().string());
    std::ranges::sort(files);
    return files;
}

std::string Documents::TextOf(const std::string& path) const {
    return (std::ostringstream() << std::ifstream(FileOf(path)).rdbuf()).str();
}

const json::value& Documents::Get(const std::string& path, const Place& user) {
    const auto known = _read.find(path);
    if (known != _read.end()) return known->second;
    if (!Has(path)) {
        const auto files = Files();
        throw ContentError(user, "there is no file \"" + path + "\"" +
                                     DidYouMean(path, std::vector<std::string_view>(files.begin(), files.end())));
    }
    return _read[path] = ParseJson(path + ".json", TextOf(path));
}

// ---- parameters

/// The name and default of a value that stands for a parameter, "$name:default".
static std::optional<std::pair<std::string_view, std::string_view>> ParameterIn(const json::value& value) {
    const auto* text = value.if_string();
    if (!text || text->size() < 2 || (*text)[0] != '$' || !std::isalpha((*text)[1])) return {};
    const std::string_view parameter = std::string_view(*text).substr(1);
    const auto colon = std::min(parameter.find(':'), parameter.size());
    return std::pair(parameter.substr(0, colon), parameter.substr(std::min(colon + 1, parameter.size())));
}

static json::value Expand(const json::value& value, const json::object& user, Parameters& parameters) {
    if (const auto* object = value.if_object()) {
        json::object result;
        result.reserve(object->size());
        for (const auto& [key, each] : *object) result.emplace(key, Expand(each, user, parameters));
        return result;
    }
    if (const auto* list = value.if_array()) {
        json::array result;
        result.reserve(list->size());
        for (const auto& each : *list) result.push_back(Expand(each, user, parameters));
        return result;
    }
    const auto parameter = ParameterIn(value);
    if (!parameter) return value;
    const auto [name, fallback] = *parameter;
    parameters.emplace(name);
    if (const auto* given = user.if_contains(name)) return *given;
    json::error_code error;
    auto parsed = json::parse(fallback, error);
    return error ? json::value(fallback) : parsed;
}

/// The parameter that a place of a file lies in, if the user gave its value, and what of the place lies below it.
static std::string PlaceWithUser(const json::value& file, std::string_view place, const json::object& user) {
    const auto* value = &file;
    while (value) {
        if (const auto parameter = ParameterIn(*value))
            return user.contains(parameter->first) ? std::string(parameter->first) + std::string(place) : "";
        if (place.empty()) break;
        const auto end = std::min(place.find('/', 1), place.size());
        const std::string step(place.substr(1, end - 1));
        place.remove_prefix(end);
        value = value->is_object()  ? value->get_object().if_contains(step)
                : value->is_array() ? value->get_array().if_contains(std::stoul(step))
                                    : nullptr;
    }
    return "";
}

void Documents::Open(const std::string& path, const json::object& user, const Place& userPlace, const Reader& read) {
    if (_depth > 50) throw ContentError(userPlace, "\"" + path + "\" uses itself");
    const auto& file = Get(path, userPlace);
    ++_depth;
    const Finally close([this] { --_depth; });
    try {
        Parameters parameters;
        const auto content = Expand(file, user, parameters);
        read(content, Place(), parameters);
    } catch (const ContentError& error) {
        if (error.located) throw;
        if (const auto place = PlaceWithUser(file, error.place, user); !place.empty())
            throw ContentError(userPlace[place], error.what());
        const auto line = std::to_string(std::max(1, LineOf(TextOf(path), error.place)));
        throw ContentError(path + ".json:" + line + ": " + error.what(), true);
    }
}

void Documents::ReadObject(const json::value& from, const Place& place, std::string_view folder,
                           const MemberReader& read) {
    const auto& object = *MapIn(from, place);
    Parameters given;
    if (const auto* use = object.if_contains("use"))
        Open(PathIn(*use, folder, place["use"]), object, place,
             [&](const json::value& used, const Place& usedPlace, const Parameters& parameters) {
                 ReadObject(used, usedPlace, folder, read);
                 given = parameters;
             });
    for (const auto& [key, value] : object)
        if (key != "use" && key != "type" && !given.contains(key)) read(key, value, place, given);
}

} // namespace Engine
