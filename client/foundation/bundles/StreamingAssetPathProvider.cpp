/*
 * Builds a packaged bundle's path, in which every platform but "iOS" uses the Android folder:
 * there the id "cave" gives "Bundles/Android/cave" below the packaged root.
 */
#include "client/foundation/bundles/StreamingAssetPathProvider.h"
#include "common/checks/Checks.h"
#include "engine/device/Device.h"
#include "engine/device/Folders.h"

namespace Korvane::Client {

std::string StreamingAssetPathProvider::GetPath(const std::string& assetId) const {
    const auto* platform = Engine::Device::Get().platform == "iOS" ? "iOS" : "Android";
    return Engine::Folders::Packaged() / "Bundles" / platform / Common::VerifyNotEmpty(assetId, "assetId");
}

} // namespace Korvane::Client
