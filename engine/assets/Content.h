#pragma once
#include "engine/assets/reading/Documents.h"
#include <map>
#include <optional>

namespace Engine {

/// Everything authored, read once for a world: assets and templates.
///
/// A file holds an asset when it names its "type" or lies in the folder of one ("sprites/"), otherwise a template. It
/// may start from another file with "use" and hand it values for what that one writes as "$name:default". Whatever is
/// wrong throws a ContentError that names file, line and the nearest known name.
class Content : public Documents {
public:
    static Content& Get();
    using Documents::Get;

    /// To read or to copy; it stands in no scene.
    SceneObject& Template(const std::string& path, const Place& user = {});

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
    /// A file that holds a plain record, read anew each time.
    template <class T> T Read(const std::string& path) {
        T record{};
        Open(path, [&](const json::value& from, const Place& place, auto&) { ReadJson(from, record, place); });
        return record;
    }
    /// The colours that `palette.json` names, as it writes them.
    const OrderedMap<std::string, std::string>& Palette();
    /// Reads a file as what it is, once. Only the test of all content needs to ask for that.
    void ReadFile(const std::string& path, const Place& user = {});

    /// From now on the scenes of that folder can be loaded.
    void OpenBundle(const std::string& path);
    void CloseBundle(const std::string& path, bool withObjects);
    /// The template of a scene, by its exact name.
    SceneObject& SceneTemplate(const std::string& name);

private:
    friend struct ContentFields;
    friend class TemplateBuilder;
    /// None for a template.
    const struct AssetType* TypeOf(const std::string& path, const Place& user);
    const AssetType* TypeOf(const std::string& path, const json::value& from, const Place& place);
    const AssetType* TypeOf(const json::value& from, std::string_view folder, const Place& place);
    std::shared_ptr<Asset> Load(const std::string& path, const Place& user = {});
    std::shared_ptr<Asset> FindAsset(const std::string& path);
    Ref<SceneObject> FindTemplate(const std::string& path);
    std::shared_ptr<Asset> Make(const json::value& from, const AssetType& type, const Place& place);

    std::map<std::string, std::shared_ptr<Asset>> _assets;
    std::map<std::string, std::unique_ptr<SceneObject>> _templates;
    std::vector<std::string> _openBundles;
    std::optional<OrderedMap<std::string, std::string>> _palette;
    struct {
        SceneObject *object = nullptr, *root = nullptr;
    } _reading; // whose fields are being read, and the root of its file
};

} // namespace Engine
