#include "engine/assets/Content.h"
#include "engine/assets/TemplateBuilder.h"
#include "engine/assets/Types.h"
#include "engine/frame/World.h"

namespace Engine {

Content& Content::Get() { return World::Get().Part<Content>(); }

// ---- templates

SceneObject& Content::Template(const std::string& path, const Place& user) {
    const auto known = _templates.find(path);
    if (known != _templates.end()) return *known->second;
    std::unique_ptr<SceneObject> built;
    Open(path, {}, user, [&](const json::value& from, const Place& place, const Parameters&) {
        built = TemplateBuilder(*this).Build(from, place).object;
    });
    if (built->name.empty()) built->name = path.substr(path.rfind('/') + 1);
    return *(_templates[path] = std::move(built));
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
    return use && !folder.empty() ? TypeOf(Get(PathIn(*use, folder, place["use"]), place["use"]), folder, place)
                                  : nullptr;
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

// ---- fields

SceneObject& ContentFields::ObjectAt(const json::value& from, const Place& place) {
    const auto& [object, root] = Content::Get()._reading;
    if (!object) throw ContentError(place, "only components can refer to objects");
    std::string path;
    ReadJson(from, path, place);
    const auto& start = path.starts_with('/') ? *root : *object;
    if (const auto found = start.Find(path == "/" ? "." : path.starts_with('/') ? path.substr(1) : path)) return *found;
    std::vector<std::string_view> names;
    start.Visit([&](SceneObject& each) { return names.push_back(each.name), true; });
    throw ContentError(place, "there is no object \"" + path + "\" here" + DidYouMean(path, names));
}

SceneObject& ContentFields::TemplateAt(const json::value& from, const Place& place) {
    return Content::Get().Template(PathIn(from, "", place), place);
}

std::shared_ptr<Asset> ContentFields::AssetAt(const json::value& from, const AssetType& wanted, const Place& place) {
    auto& content = Content::Get();
    if (from.is_null()) return nullptr;
    if (from.is_string()) return content.Load(PathIn(from, wanted.folder, place), place);
    const auto* type = content.TypeOf(from, wanted.folder, place);
    return content.Make(from, type ? *type : wanted, place);
}

void ContentFields::ReadNumbers(const json::value& from, float* to, std::size_t count, const Place& place) {
    if (from.is_number()) return void(std::fill_n(to, count, from.to_number<float>()));
    std::vector<float> numbers;
    ReadJson(from, numbers, place);
    if (numbers.size() > count || numbers.size() < 2)
        throw ContentError(place, "a list of " + std::to_string(count) + " numbers is expected here");
    std::ranges::copy(numbers, to);
}

} // namespace Engine

void Common::JsonCodec<Engine::Color>::Read(const json::value& from, Engine::Color& to, const Place& place) {
    std::string text;
    ReadJson(from, text, place);
    const auto space = text.find(' ');
    const auto name = text.substr(0, space);
    const auto& palette = Engine::Content::Get().Palette();
    const auto* named = palette.Get(name);
    if (!Engine::Color::FromHex(named ? *named : name, to)) {
        std::vector<std::string_view> names;
        for (const auto& each : palette) names.push_back(each.first);
        throw ContentError(place, "\"" + text + "\" is no colour" + DidYouMean(name, names));
    }
    if (space != text.npos) to.a *= std::strtof(text.c_str() + space, nullptr) / 100;
}
