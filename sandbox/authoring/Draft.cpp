#include "sandbox/authoring/Draft.h"

namespace Korvane::Sandbox::Authoring {

const DateTime Draft::FirstDay(2026, 1, 1, 0, 0, 0, DateTime::Kind::Utc);

Written Written::operator[](std::string_view member) const {
    return {File, Place + "/" + std::string(member), &Value->as_object().at(member)};
}
Written Written::operator[](std::size_t element) const {
    return {File, Place + "/" + std::to_string(element), &Value->as_array().at(element)};
}

void Draft::ReadMembers(const RecordReader& fields, void* record, const Written& from) {
    const auto read = [&](const json::value& value) {
        try {
            fields.Read(record, value, Place());
            return std::optional<ContentError>();
        } catch (const ContentError& error) {
            return std::optional(error);
        }
    };
    const auto first = read(*from.Value);
    if (!first) return;
    // One failure ends the reading of a record, so its members are read one by one.
    const auto addFault = [&](const ContentError& error) {
        AddFault({from.File, from.Place + error.place, nullptr}, error.what());
    };
    const auto* object = from.Value->if_object();
    if (!object) return addFault(*first);
    for (const auto& member : *object)
        if (const auto error = read(json::object{{member.key(), member.value()}})) addFault(*error);
}

void Draft::PutJson(const std::string& kind, json::value item, const Written& from) {
    auto& items = _items[kind];
    const std::string id(item.at("Id").as_string());
    if (id.empty() || id == Guid().ToString()) return AddFault(from, "this has no id");
    const auto [known, isNew] = _origins.try_emplace({kind, id}, items.size(), from);
    if (isNew) {
        items.push_back(std::move(item));
        return;
    }
    auto& [index, origin] = known->second;
    if (origin.File->Folder == from.File->Folder) AddFault(from, "this is there twice");
    items[index] = std::move(item);
    origin = from;
}

void Draft::AddFault(const Written& where, const std::string& what) {
    const auto line = LineOf(where.File->Text, where.Place);
    AddFault(where.File->Path.string() + ":" + std::to_string(line) + ": " + what);
}

const Written& Draft::GetOrigin(const std::string& kind, const std::string& id) const {
    return _origins.at({kind, id}).From;
}

} // namespace Korvane::Sandbox::Authoring
