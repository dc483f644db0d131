#include "engine/assets/Types.h"
#include <map>
#include <ranges>

namespace Engine {

struct ComponentRegistry {
    std::unordered_map<std::type_index, ComponentType> byType;
    std::map<std::string_view, const ComponentType*> byName;
};
static ComponentRegistry& Components() {
    static ComponentRegistry components;
    return components;
}

void ComponentTypes::Add(std::type_index type, ComponentType entry) {
    if (const auto* other = Find(entry.name); other && other != Find(type))
        throw InvalidOperationException("Two components are called " + std::string(entry.name) + ".");
    const auto& added = Components().byType.try_emplace(type, std::move(entry)).first->second;
    Components().byName.emplace(added.name, &added);
}

const ComponentType* ComponentTypes::Find(std::type_index type) {
    const auto found = Components().byType.find(type);
    return found == Components().byType.end() ? nullptr : &found->second;
}

const ComponentType* ComponentTypes::Find(std::string_view name) {
    const auto found = Components().byName.find(name);
    return found == Components().byName.end() ? nullptr : found->second;
}

std::vector<std::string_view> ComponentTypes::Names() {
    const auto names = std::views::keys(Components().byName);
    return {names.begin(), names.end()};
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
        if (type->impliedByFolder && path.starts_with(type->folder)) return type;
    return nullptr;
}

std::vector<std::string_view> AssetTypes::Names() {
    const auto names = std::views::keys(Assets());
    return {names.begin(), names.end()};
}

} // namespace Engine
