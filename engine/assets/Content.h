#pragma once
#include "engine/assets/reading/Documents.h"
#include <optional>
#include <unordered_map>

namespace Engine {

/// Loads and caches a world's assets and templates.
///
/// A file is an asset if it has a "type" or is in an asset type's folder ("sprites/"); otherwise it is a template. It
/// may extend another file with "use" and pass values for that file's "$name:default" parameters. Any mistake throws a
/// ContentError with file, line and the closest known name.
class Content : public Documents {
public:
    static Content& Get();

    /// For reading or copying; it belongs to no scene.
    SceneObject& Template(const std::string& path, const JsonLocation& referrer = {});

    template <class T> std::shared_ptr<T> Load(const std::string& path) {
        if (auto asset = std::dynamic_pointer_cast<T>(Load(path))) return asset;
        throw ContentError("\"" + path + "\" is no " + std::string(TypeName<T>()));
    }
    /// An asset as `std::shared_ptr<T>`, or an object or component as `Template<T>`: absent when there is no such file
    /// or it holds something else.
    template <class T> auto Find(const std::string& path) {
        if constexpr (std::derived_from<std::remove_const_t<T>, Asset>)
            return std::dynamic_pointer_cast<T>(FindAsset(path));
        else if constexpr (std::same_as<T, SceneObject>)
            return Engine::Template<SceneObject>(FindTemplate(path));
        else if (const auto object = FindTemplate(path))
            return Engine::Template<T>(object->template Get<T>());
        else
            return Engine::Template<T>();
    }
    /// Reads a file into a plain record. The result is not cached.
    template <class T> T Read(const std::string& path) {
        T record{};
        Open(path,
             [&](const json::value& from, const JsonLocation& location, auto&) { ReadJson(from, record, location); });
        return record;
    }
    /// The named colours of `palette.json`, unparsed.
    const OrderedMap<std::string, std::string>& Palette();
    /// Loads a file as an asset or a template unless it is cached.
    void ReadFile(const std::string& path, const JsonLocation& referrer = {});

    /// Makes the scenes in that folder loadable.
    void OpenBundle(const std::string& path);
    void CloseBundle(const std::string& path, bool withObjects);
    /// The template of a scene, by its exact name or by `Bundle::ScenePath`.
    SceneObject& SceneTemplate(const std::string& name);

private:
    friend struct ContentFields;
    friend class TemplateBuilder;
    /// Null for a template.
    const struct AssetType* TypeOf(const std::string& path, const JsonLocation& referrer);
    const AssetType* TypeOf(const std::string& path, const json::value& from, const JsonLocation& location);
    const AssetType* TypeOf(const json::value& from, std::string_view folder, const JsonLocation& location);
    std::shared_ptr<Asset> Load(const std::string& path, const JsonLocation& referrer = {});
    std::shared_ptr<Asset> FindAsset(const std::string& path);
    Ref<SceneObject> FindTemplate(const std::string& path);
    std::shared_ptr<Asset> Make(const json::value& from, const AssetType& type, const JsonLocation& location);
    std::shared_ptr<Asset> LoadInline(const json::value& from, const AssetType& wanted, const JsonLocation& location);

    std::unordered_map<std::string, std::shared_ptr<Asset>> _assets;
    std::unordered_map<std::string, std::weak_ptr<Asset>> _interned; // by the type's name and the asset's JSON
    std::unordered_map<std::string, std::unique_ptr<SceneObject>> _templates;
    std::vector<std::string> _openBundles;
    std::optional<OrderedMap<std::string, std::string>> _palette;
    struct {
        SceneObject *object = nullptr, *root = nullptr;
    } _reading; // the object whose fields are being read, and its file's root
};

} // namespace Engine
