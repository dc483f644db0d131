#include "engine/assets/Content.h"
#include "engine/assets/Types.h"
#include "engine/assets/reading/TemplateBuilder.h"
#include "engine/frame/World.h"

namespace Engine {

Content& Content::Get() { return World::Get().Singleton<Content>(); }

void Content::ReadFile(const std::string& path, const JsonLocation& referrer) {
    if (_assets.contains(path) || _templates.contains(path)) return;
    Open(path, {}, referrer, [&](const json::value& from, const JsonLocation& location, const Parameters&) {
        if (const auto* type = TypeOf(path, from, location)) {
            const auto asset = Make(from, *type, location);
            if (asset->name.empty()) asset->name = path.substr(path.rfind('/') + 1);
            _assets[path] = asset;
        } else {
            _templates[path] = TemplateBuilder(*this).Build(path, from, location).object;
        }
    });
}

// ---- templates

SceneObject& Content::Template(const std::string& path, const JsonLocation& referrer) {
    ReadFile(path, referrer);
    if (const auto found = _templates.find(path); found != _templates.end()) return *found->second;
    throw ContentError(referrer, "\"" + path + "\" is no template, but a " + std::string(TypeOf(path, referrer)->name));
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
    Unmount(path);
    const auto inside = [&](const auto& known) { return known.first.starts_with(path + "/"); };
    std::erase_if(_assets, inside);
    std::erase_if(_templates, inside);
    _interned.clear(); // some may use the bundle's files
}

SceneObject& Content::SceneTemplate(const std::string& name) {
    if (name.contains('/')) return Template(name);
    for (const auto& bundle : _openBundles)
        if (Has(bundle + "/" + name)) return Template(bundle + "/" + name);
    return Template("scenes/" + name);
}

// ---- assets

const AssetType* Content::TypeOf(const json::value& from, std::string_view folder, const JsonLocation& location) {
    const auto* object = from.if_object();
    if (!object) return nullptr;
    if (const auto* name = object->if_contains("type")) {
        std::string type;
        ReadJson(*name, type, location["type"]);
        if (const auto* found = AssetTypes::Find(type)) return found;
        throw ContentError(location["type"],
                           "there is no asset type \"" + type + "\"" + DidYouMean(type, AssetTypes::Names()));
    }
    const auto* use = object->if_contains("use");
    return use && !folder.empty() ? TypeOf(PathIn(*use, folder, location["use"]), location["use"]) : nullptr;
}

const AssetType* Content::TypeOf(const std::string& path, const json::value& from, const JsonLocation& location) {
    const auto* byFolder = AssetTypes::FindByFolder(path);
    const auto* declared = TypeOf(from, byFolder ? byFolder->folder : "", location);
    return declared ? declared : byFolder;
}

const AssetType* Content::TypeOf(const std::string& path, const JsonLocation& referrer) {
    const AssetType* type = nullptr;
    Open(path, {}, referrer, [&](const json::value& from, const JsonLocation& location, const Parameters&) {
        type = TypeOf(path, from, location);
    });
    return type;
}

std::shared_ptr<Asset> Content::Load(const std::string& path, const JsonLocation& referrer) {
    ReadFile(path, referrer);
    if (const auto found = _assets.find(path); found != _assets.end()) return found->second;
    throw ContentError(referrer, "\"" + path + "\" is a template, or its \"type\" is missing");
}

std::shared_ptr<Asset> Content::FindAsset(const std::string& path) {
    if (!_assets.contains(path) && Has(path)) ReadFile(path);
    const auto found = _assets.find(path);
    return found == _assets.end() ? nullptr : found->second;
}

std::shared_ptr<Asset> Content::Make(const json::value& from, const AssetType& type, const JsonLocation& location) {
    if (!type.make) throw ContentError(location, "say which " + std::string(type.name) + " it is with \"type\"");
    const auto asset = type.make();
    ReadObject(from, location, type.folder,
               [&](std::string_view name, const json::value& value, const JsonLocation& at,
                   const Parameters& parameters) { type.Read(asset.get(), name, value, at, parameters); });
    asset->Loaded();
    return asset;
}

std::shared_ptr<Asset> Content::LoadInline(const json::value& from, const AssetType& wanted,
                                           const JsonLocation& location) {
    const auto make = [&] {
        const auto* type = TypeOf(from, wanted.folder, location);
        return Make(from, type ? *type : wanted, location);
    };
    if (!wanted.interned) return make();
    auto key = std::string(wanted.name) + json::serialize(from);
    if (auto known = _interned[key].lock()) return known;
    const auto asset = make();
    _interned[std::move(key)] = asset;
    return asset;
}

const OrderedMap<std::string, std::string>& Content::Palette() {
    if (!_palette)
        _palette = Has("palette") ? Read<OrderedMap<std::string, std::string>>("palette") : decltype(_palette)({});
    return *_palette;
}

} // namespace Engine
