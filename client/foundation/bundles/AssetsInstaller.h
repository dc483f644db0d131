#pragma once

namespace Common {
class Container;
}

namespace Korvane::Client {

/// Needs an `IAssetPathProvider` and an `IAssetsDownloader`, such as those of the next two.
void InstallAssets(Common::Container& container);
/// Bundles come from the app's own content, or from archives in a folder beside it. Nothing is downloaded.
void InstallPackagedAssetSource(Common::Container& container);
void InstallLocalAssetSource(Common::Container& container);

} // namespace Korvane::Client
