#include "engine/assets/ComponentTypes.h"

namespace Engine {

static std::map<std::type_index, ComponentType>& Types() {
    static std::map<std::type_index, ComponentType> types;
    return types;
}

void ComponentTypes::Add(std::type_index type, ComponentType entry) {
    if (const auto* other = Find(entry.name); other && other != Find(type))
        throw InvalidOperationException("Two components are called " + std::string(entry.name) + ".");
    Types().insert_or_assign(type, std::move(entry));
}

const ComponentType* ComponentTypes::Find(std::type_index type) {
    const auto found = Types().find(type);
    return found == Types().end() ? nullptr : &found->second;
}

const ComponentType* ComponentTypes::Find(std::string_view name) {
    for (const auto& [type, entry] : Types())
        if (entry.name == name) return &entry;
    return nullptr;
}

std::vector<std::string_view> ComponentTypes::Names() {
    std::vector<std::string_view> names;
    for (const auto& [type, entry] : Types()) names.push_back(entry.name);
    return names;
}

const Field* DescribedType::Find(std::string_view field) const {
    const auto found = std::ranges::find(fields, field, &Field::name);
    return found == fields.end() ? nullptr : &*found;
}

void DescribedType::Read(void* object, std::string_view field, const json::value& from, const Place& place) const {
    if (const auto* found = Find(field))
        return found->read(static_cast<char*>(object) + found->offset, from, place[field]);
    std::vector<std::string_view> names;
    for (const auto& each : fields) names.push_back(each.name);
    throw ContentError(place[field],
                       std::string(name) + " has no field \"" + std::string(field) + "\"" + DidYouMean(field, names));
}

} // namespace Engine
