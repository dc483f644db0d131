#pragma once
#include "common/lists/OrderedMap.h"
#include "common/tasks/Task.h"
#include "model/platform/Zephrin.h"

namespace Korvane::Client {
using namespace Common;

using Model::Zephrin::AssetInfo;

/// The platform's drive for assets, and their copies on this device. No names means all of them. What fails throws a
/// `Vantor::Error`: "ErrorAssetNotFound" or "ErrorOther".
class IAssetsAdapter {
public:
    using Names = std::vector<std::string>;
    using ProgressCallback = std::function<void(double bytesTotal, double bytesLoaded)>;
    virtual ~IAssetsAdapter() = default;

    virtual Task<OrderedMap<std::string, AssetInfo>> LoadMetadata(Names names) = 0;
    /// Brings what is missing or has changed to this device. Ends with the path of each.
    virtual Task<OrderedMap<std::string, std::string>> Load(Names names, ProgressCallback onProgress) = 0;
    /// Deletes the copies of what the platform no longer lists, and ends with their names.
    virtual Task<Names> RemoveObsoleteAssets() = 0;

    // ---- of the copy on this device; empty when there is none
    virtual std::string GetChecksum(const std::string& assetName) const = 0;
    virtual std::string Get(const std::string& assetName) const = 0;
};

} // namespace Korvane::Client
