#pragma once
#include "common/lists/OrderedMap.h"
#include "common/tasks/Task.h"
#include "model/platform/Zephrin.h"

namespace Korvane::Client {
using namespace Common;

using Model::Zephrin::AssetInfo;

/// The platform's asset storage and its local cache. An empty list of names means all assets. Failures throw a
/// `Vantor::Error`: "ErrorAssetNotFound" or "ErrorOther".
class IAssetsAdapter {
public:
    using Names = std::vector<std::string>;
    using ProgressCallback = std::function<void(double bytesTotal, double bytesLoaded)>;
    virtual ~IAssetsAdapter() = default;

    virtual Task<OrderedMap<std::string, AssetInfo>> LoadMetadata(Names names) = 0;
    /// Downloads missing or changed assets. Returns the local path of each asset. A failure is thrown after the others
    /// have been loaded.
    virtual Task<OrderedMap<std::string, std::string>> Load(Names names, ProgressCallback onProgress) = 0;
    /// Deletes cached assets that the platform no longer lists, and returns their names. An empty list deletes nothing.
    virtual Task<Names> RemoveObsoleteAssets() = 0;

    virtual Names GetCached() const = 0;
    // ---- checksum and path of the cached file; empty if there is none
    virtual std::string GetChecksum(const std::string& assetName) const = 0;
    virtual std::string Get(const std::string& assetName) const = 0;
};

} // namespace Korvane::Client
