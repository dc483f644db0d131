#include "engine/assets/Bundle.h"
#include "common/data/Files.h"
#include "engine/device/Folders.h"

namespace Engine {

namespace {

/// Where a bundle's files are, and where they belong in the content.
struct BundleSource {
    std::filesystem::path location;
    std::string contentPath;
    bool isPackaged = false; // its files are in the content already

    BundleSource(const std::filesystem::path& source, const std::string& name) : location(source) {
        const auto inside = source.lexically_relative(Folders::Packaged() / "Bundles"); // "Android/ui_shop"
        isPackaged = !inside.empty() && *inside.begin() != "..";
        contentPath = "bundles/" + (isPackaged || name.empty() ? source.filename().string() : name);
        if (!isPackaged) return;
        const bool isBundle =
            std::ranges::distance(inside) == 2 && inside.has_filename() && !inside.filename().string().starts_with('.');
        location = isBundle ? Folders::Packaged() / contentPath : "";
    }

    bool Exists() const { return isPackaged ? is_directory(location) : exists(location); }
    /// Packaged files are preloaded with all others, or read when they are used.
    DocumentSet Read() const {
        if (isPackaged) return {};
        return is_directory(location) ? DocumentSet::ReadFolder(location) : DocumentSet::ReadArchive(location);
    }
    std::shared_ptr<Bundle> Open(DocumentSet files) const {
        auto& content = Content::Get();
        if (!isPackaged) content.Mount(contentPath, std::move(files));
        content.OpenBundle(contentPath);
        return std::make_shared<Bundle>(contentPath);
    }
};

} // namespace

std::shared_ptr<Bundle> Bundle::Open(const std::filesystem::path& source, const std::string& name) {
    const BundleSource bundle(source, name);
    return bundle.Exists() ? bundle.Open(bundle.Read()) : nullptr;
}

Task<std::shared_ptr<Bundle>> Bundle::OpenAsync(std::filesystem::path source, std::string name) {
    const BundleSource bundle(source, name);
    const auto files = co_await RunOnWorker([bundle] { // shared, because a task's result is copied
        return bundle.Exists() ? std::make_shared<DocumentSet>(bundle.Read()) : nullptr;
    });
    co_return files ? bundle.Open(std::move(*files)) : nullptr;
}

void Bundle::Pack(const std::filesystem::path& folder, const std::filesystem::path& archive) {
    ReplaceFile(archive, DocumentSet::ReadFolder(folder).ToArchive());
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
