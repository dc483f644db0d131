#include "engine/assets/Content.h"
#include "engine/assets/reading/TemplateBuilder.h"
#include "engine/assets/Types.h"
#include "engine/frame/World.h"

namespace Engine {

Content& Content::Get() { return World::Get().Part<Content>(); }

void Content::ReadFile(const std::string& path, const Place& user) {
    if (_assets.contains(path) || _templates.contains(path)) return;
    Open(path, {}, user, [&](const json::value& from, const Place& place, const Parameters&) {
        if (const auto* type = TypeOf(path, from, place)) {
            const auto asset = Make(from, *type, place);
            if (asset->name.empty()) asset->name = path.substr(path.rfind('/') + 1);
            _assets[path] = asset;
        } else {
            _templates[path] = TemplateBuilder(*this).Build(path, from, place).object;
        }
    });
}

// ---- templates

SceneObject& Content::Template(const std::string& path, const Place& user) {
    ReadFile(path, user);
    if (const auto found = _templates.find(path); found != _templates.end()) return *found->second;
    throw ContentError(user, "\"" + path + "\" is no template, but a " + std::string(TypeOf(path, user)->name));
}

Ref<SceneObject> Content::FindTemplate(const std::string& path) {
    if (!_templates.contains(path) && Has(path)) ReadFile(path);
    const auto found = _templates.find(path);
    return found == _templates.end() ? nullptr : Ref<SceneObject>(*found->second);
}

void Content::OpenBundle(const std::string& path) {
    if (std::ranges::find(_openBundles, path) == _openBundles.end()) _openBundles.push_back(path);
}

void Content::CloseBundle(const std::string& path, bool withObjects) {
    std::erase(_openBundles, path);
    if (!withObjects) return;
    const auto inside = [&](const auto& known) { return known.first.starts_with(path + "/"); };
    std::erase_if(_assets, inside);
    std::erase_if(_templates, inside);
}

SceneObject& Content::SceneTemplate(const std::string& name) {
    for (const auto& bundle : _openBundles)
        if (Has(bundle + "/" + name)) return Template(bundle + "/" + name);
    return Template("scenes/" + name);
}

// ---- assets

const AssetType* Content::TypeOf(const json::value& from, std::string_view folder, const Place& place) {
    const auto* object = from.if_object();
    if (!object) return nullptr;
    if (const auto* name = object->if_contains("type")) {
        std::string type;
        ReadJson(*name, type, place["type"]);
        if (const auto* found = AssetTypes::Find(type)) return found;
        throw ContentError(place["type"],
                           "there is no asset type \"" + type + "\"" + DidYouMean(type, AssetTypes::Names()));
    }
    const auto* use = object->if_contains("use");
    return use && !folder.empty() ? TypeOf(PathIn(*use, folder, place["use"]), place["use"]) : nullptr;
}

const AssetType* Content::TypeOf(const std::string& path, const json::value& from, const Place& place) {
    const auto* byFolder = AssetTypes::FindByFolder(path);
    const auto* own = TypeOf(from, byFolder ? byFolder->folder : "", place);
    return own ? own : byFolder;
}

const AssetType* Content::TypeOf(const std::string& path, const Place& user) {
    const AssetType* type = nullptr;
    Open(path, {}, user,
         [&](const json::value& from, const Place& place, const Parameters&) { type = TypeOf(path, from, place); });
    return type;
}

std::shared_ptr<Asset> Content::Load(const std::string& path, const Place& user) {
    ReadFile(path, user);
    if (const auto found = _assets.find(path); found != _assets.end()) return found->second;
    throw ContentError(user, "\"" + path + "\" is a template, or its \"type\" is missing");
}

std::shared_ptr<Asset> Content::FindAsset(const std::string& path) {
    if (!_assets.contains(path) && Has(path)) ReadFile(path);
    const auto found = _assets.find(path);
    return found == _assets.end() ? nullptr : found->second;
}

std::shared_ptr<Asset> Content::Make(const json::value& from, const AssetType& type, const Place& place) {
    if (!type.make) throw ContentError(place, "say which " + std::string(type.name) + " it is with \"type\"");
    const auto asset = type.make();
    ReadObject(from, place, type.folder,
               [&](std::string_view name, const json::value& value, const Place& at, const Parameters& parameters) {
                   type.Read(asset.get(), name, value, at, parameters);
               });
    asset->Loaded();
    return asset;
}

const OrderedMap<std::string, std::string>& Content::Palette() {
    if (!_palette)
        _palette = Has("palette") ? Read<OrderedMap<std::string, std::string>>("palette") : decltype(_palette)({});
    return *_palette;
}

} // namespace Engine
