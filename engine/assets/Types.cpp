#include "engine/assets/Types.h"

namespace Engine {

static std::map<std::type_index, ComponentType>& Components() {
    static std::map<std::type_index, ComponentType> types;
    return types;
}

void ComponentTypes::Add(std::type_index type, ComponentType entry) {
    if (const auto* other = Find(entry.name); other && other != Find(type))
        throw InvalidOperationException("Two components are called " + std::string(entry.name) + ".");
    Components().insert_or_assign(type, std::move(entry));
}

const ComponentType* ComponentTypes::Find(std::type_index type) {
    const auto found = Components().find(type);
    return found == Components().end() ? nullptr : &found->second;
}

const ComponentType* ComponentTypes::Find(std::string_view name) {
    for (const auto& [type, entry] : Components())
        if (entry.name == name) return &entry;
    return nullptr;
}

std::vector<std::string_view> ComponentTypes::Names() {
    std::vector<std::string_view> names;
    for (const auto& [type, entry] : Components()) names.push_back(entry.name);
    return names;
}

static std::map<std::string_view, const AssetType*>& Assets() {
    static std::map<std::string_view, const AssetType*> types;
    return types;
}

void AssetTypes::Add(const AssetType& type) {
    const auto [known, isNew] = Assets().emplace(type.name, &type);
    if (known->second != &type)
        throw InvalidOperationException("Two assets are called " + std::string(type.name) + ".");
}

const AssetType* AssetTypes::Find(std::string_view name) {
    const auto found = Assets().find(name);
    return found == Assets().end() ? nullptr : found->second;
}

const AssetType* AssetTypes::FindByFolder(std::string_view path) {
    for (const auto& [name, type] : Assets())
        if (!type->folder.empty() && path.starts_with(type->folder)) return type;
    return nullptr;
}

std::vector<std::string_view> AssetTypes::Names() {
    const auto names = std::views::keys(Assets());
    return {names.begin(), names.end()};
}

} // namespace Engine
