#include "engine/assets/Content.h"
#include "engine/assets/reading/TemplateBuilder.h"
#include "engine/assets/Types.h"
#include "engine/frame/World.h"

namespace Engine {

Content& Content::Get() { return World::Get().Part<Content>(); }

// ---- templates

SceneObject& Content::Template(const std::string& path, const Place& user) {
    const auto known = _templates.find(path);
    if (known != _templates.end()) return *known->second;
    if (const auto* type = TypeOf(path, user))
        throw ContentError(user, "\"" + path + "\" is no template, but a " + std::string(type->name));
    std::unique_ptr<SceneObject> built;
    Open(path, {}, user, [&](const json::value& from, const Place& place, const Parameters&) {
        built = TemplateBuilder(*this).Build(path, from, place).object;
    });
    return *(_templates[path] = std::move(built));
}

Ref<SceneObject> Content::FindTemplate(const std::string& path) {
    if (const auto known = _templates.find(path); known != _templates.end()) return *known->second;
    return Has(path) && !TypeOf(path) ? Ref<SceneObject>(Template(path)) : nullptr;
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

const AssetType* Content::TypeOf(const std::string& path, const Place& user) {
    const auto* byFolder = AssetTypes::FindByFolder(path);
    const AssetType* own = nullptr;
    Open(path, {}, user, [&](const json::value& from, const Place& place, const Parameters&) {
        own = TypeOf(from, byFolder ? byFolder->folder : "", place);
    });
    return own ? own : byFolder;
}

std::shared_ptr<Asset> Content::Load(const std::string& path, const Place& user) {
    if (const auto known = _assets.find(path); known != _assets.end()) return known->second;
    const auto* type = TypeOf(path, user);
    if (!type) throw ContentError(user, "\"" + path + "\" is a template, or its \"type\" is missing");
    std::shared_ptr<Asset> asset;
    Open(path,
         [&](const json::value& from, const Place& place, const Parameters&) { asset = Make(from, *type, place); });
    if (asset->name.empty()) asset->name = path.substr(path.rfind('/') + 1);
    return _assets[path] = asset;
}

std::shared_ptr<Asset> Content::FindAsset(const std::string& path) {
    if (const auto known = _assets.find(path); known != _assets.end()) return known->second;
    return Has(path) && TypeOf(path) ? Load(path) : nullptr;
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

void Content::Check(const std::string& path) {
    if (TypeOf(path))
        Load(path);
    else
        Template(path);
}

} // namespace Engine
