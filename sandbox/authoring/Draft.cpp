#include "sandbox/authoring/Draft.h"

namespace Korvane::Sandbox::Authoring {

const DateTime Draft::FirstDay(2026, 1, 1, 0, 0, 0, DateTime::Kind::Utc);

Written Written::operator[](std::string_view member) const {
    return {File, Place + "/" + std::string(member), &Value->as_object().at(member)};
}
Written Written::operator[](std::size_t element) const {
    return {File, Place + "/" + std::to_string(element), &Value->as_array().at(element)};
}

Draft::Draft() {
    for (const auto* kind : {"abilities", "characters", "islands", "node", "dungeons", "requirements", "loottables",
                             "resources", "gachas", "merchants", "events", "configs"})
        Served[kind];
}

void Draft::ReadMembers(const RecordFields& fields, void* record, const Written& from) {
    const auto read = [&](const json::value& value) {
        try {
            fields.Read(record, value, Place());
        } catch (const ContentError& error) {
            AddFault({from.File, from.Place + error.place, nullptr}, error.what());
        }
    };
    if (const auto* object = from.Value->if_object())
        for (const auto& member : *object) read(json::object{{member.key(), member.value()}});
    else
        read(*from.Value);
}

void Draft::PutJson(const std::string& kind, json::value item, const Written& from) {
    auto& items = Served[kind];
    const std::string id(item.at("Id").as_string());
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

// ---- faults -------------------------------------------------------------------------------------------------------

/// The place of a text that is the word or names the same GUID.
static std::optional<std::string> FindWord(const json::value& in, std::string_view word, const std::string& place) {
    const auto is = [&](std::string_view text) { return text == word || AsGuid(text).ToString() == word; };
    if (const auto* text = in.if_string(); text && is(*text)) return place;
    if (const auto* list = in.if_array())
        for (std::size_t i = 0; i < list->size(); ++i)
            if (auto found = FindWord((*list)[i], word, place + "/" + std::to_string(i))) return found;
    if (const auto* object = in.if_object())
        for (const auto& member : *object) {
            const auto inside = place + "/" + std::string(member.key());
            if (is(member.key())) return inside;
            if (auto found = FindWord(member.value(), word, inside)) return found;
        }
    return {};
}

void Draft::AddFault(const Written& where, const std::string& what) {
    const auto line = LineOf(where.File->Text, where.Place);
    AddFault(where.File->Path.string() + ":" + std::to_string(line) + ": " + what);
}

void Draft::AddFault(const std::string& kind, const std::string& id, const std::string& what, std::string_view word) {
    auto where = _origins.at({kind, id}).From;
    if (!word.empty()) where.Place = FindWord(*where.Value, word, where.Place).value_or(where.Place);
    AddFault(where, what);
}

void Draft::ThrowFaults() const {
    std::string all;
    for (const auto& fault : _faults) all += (all.empty() ? "" : "\n") + fault;
    if (!all.empty()) throw FormatException(all);
}

} // namespace Korvane::Sandbox::Authoring
