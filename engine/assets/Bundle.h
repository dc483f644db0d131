#pragma once
#include "common/lists/OrderedMap.h"
#include "engine/assets/Content.h"

namespace Engine {

/// Assets that are opened together. Wherever they come from, content refers to them as "bundles/<name>/...". Its scenes
/// can be loaded once it is open.
class Bundle {
public:
    /// The source is a path in the packaged data ("Bundles/Android/ui_shop" stands for `content/bundles/ui_shop`), any
    /// other folder, or an archive made by `Pack`. The name defaults to that of the source. Null if there is no such
    /// source; throws if it can't be read.
    static std::shared_ptr<Bundle> Open(const std::filesystem::path& source, const std::string& name = "");
    /// The same, but reads and parses on a worker what is not packaged.
    static Task<std::shared_ptr<Bundle>> OpenAsync(std::filesystem::path source, std::string name = "");
    /// Writes the files of a bundle's folder to one archive, which can be offered for download.
    static void Pack(const std::filesystem::path& folder, const std::filesystem::path& archive);

    /// By its exact name; the result is that of `Resources::Load`.
    template <class T> auto Load(const std::string& name) const { return Content::Get().Find<T>(_path + "/" + name); }
    /// The asset with that name, plus those in the folder of the same name.
    template <class T> std::vector<std::shared_ptr<T>> LoadWithSubAssets(const std::string& name) const {
        std::vector<std::shared_ptr<T>> assets{Load<T>(name)};
        for (const auto& each : Content::Get().Files(_path + "/" + name))
            assets.push_back(Content::Get().Find<T>(each));
        std::erase(assets, nullptr);
        return assets;
    }

    /// Names a scene of this bundle for loading, also where another open bundle has a scene of that name.
    std::string ScenePath(const std::string& name) const { return _path + "/" + name; }

    /// Its scenes can no longer be loaded. `withObjects` also drops its templates and cached assets.
    void Unload(bool withObjects) const { Content::Get().CloseBundle(_path, withObjects); }

    explicit Bundle(std::string path) : _path(std::move(path)) {}

private:
    std::string _path;
};

/// The dependencies between bundles.
struct BundleManifest : Asset {
    OrderedMap<std::string, std::vector<std::string>> dependencies;
    /// Direct and transitive dependencies, without duplicates.
    std::vector<std::string> DependenciesOf(const std::string& bundle) const;
    BOOST_DESCRIBE_CLASS(BundleManifest, (Asset), (dependencies), (), ())
};

} // namespace Engine
