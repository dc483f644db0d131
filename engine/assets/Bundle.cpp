#include "engine/assets/Bundle.h"
#include "engine/device/Folders.h"

namespace Engine {

std::shared_ptr<Bundle> Bundle::Open(const std::filesystem::path& file) {
    auto& content = Content::Get();
    const auto inside = file.lexically_relative(Folders::Packaged() / "Bundles"); // "Android/ui_shop"
    const auto name = inside.filename().string();
    if (std::ranges::distance(inside) != 2 || name == ".." || !is_directory(content.folder / "bundles" / name))
        return nullptr;
    content.OpenBundle("bundles/" + name);
    return std::make_shared<Bundle>("bundles/" + name);
}

Task<std::shared_ptr<Bundle>> Bundle::OpenAsync(std::filesystem::path file) {
    co_await NextFrame();
    co_return Open(file);
}

std::vector<std::string> BundleManifest::DependenciesOf(const std::string& bundle) const {
    std::vector<std::string> all{bundle};
    for (std::size_t i = 0; i < all.size(); ++i)
        if (const auto* direct = dependencies.Get(all[i]))
            for (const auto& each : *direct)
                if (std::ranges::find(all, each) == all.end()) all.push_back(each);
    all.erase(all.begin());
    return all;
}

} // namespace Engine
