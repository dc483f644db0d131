#include "sandbox/authoring/GameDataBuilder.h"
#include "common/lists/Lists.h"

namespace Korvane::Sandbox::Authoring {

const DateTime GameDataBuilder::DefaultCreatedAt(2026, 1, 1, 0, 0, 0, DateTime::Kind::Utc);

SourceValue SourceValue::operator[](std::string_view member) const {
    return {File, Pointer + "/" + std::string(member), &Value->as_object().at(member)};
}
SourceValue SourceValue::operator[](std::size_t element) const {
    return {File, Pointer + "/" + std::to_string(element), &Value->as_array().at(element)};
}

void GameDataBuilder::ReadMembers(const RecordReader& fields, void* record, const SourceValue& from) {
    const auto read = [&](const json::value& value) {
        try {
            fields.Read(record, value, JsonLocation());
            return std::optional<ContentError>();
        } catch (const ContentError& error) {
            return std::optional(error);
        }
    };
    const auto first = read(*from.Value);
    if (!first) return;
    // Reading stops at the first error, so read member by member to collect all of them.
    const auto addError = [&](const ContentError& error) {
        AddError({from.File, from.Pointer + error.location, nullptr}, error.what());
    };
    const auto* object = from.Value->if_object();
    if (!object) return addError(*first);
    for (const auto& member : *object)
        if (const auto error = read(json::object{{member.key(), member.value()}})) addError(*error);
}

void GameDataBuilder::PutJson(const std::string& kind, json::value item, const SourceValue& from) {
    auto& items = _items[kind];
    const std::string id(item.at("Id").as_string());
    if (id.empty() || id == Guid().ToString()) return AddError(from, "this has no id");
    const auto [known, isNew] = _origins.try_emplace({kind, id}, items.size(), from);
    if (isNew) {
        items.push_back(std::move(item));
        return;
    }
    auto& [index, origin] = known->second;
    if (origin.File->Folder == from.File->Folder) AddError(from, "this is there twice");
    items[index] = std::move(item);
    origin = from;
}

void GameDataBuilder::AddError(const std::string& what) {
    if (!std::ranges::count(_errors, what)) _errors.push_back(what);
}

void GameDataBuilder::AddError(const SourceValue& where, const std::string& what) {
    const auto line = LineOf(where.File->Text, where.Pointer);
    AddError(where.File->Path.string() + ":" + std::to_string(line) + ": " + what);
}

void GameDataBuilder::ThrowErrors() const {
    if (!_errors.empty()) throw FormatException(JoinToString(_errors, "\n"));
}

const SourceValue& GameDataBuilder::GetOrigin(const std::string& kind, const std::string& id) const {
    return _origins.at({kind, id}).From;
}

} // namespace Korvane::Sandbox::Authoring
