#pragma once
#include "client/platform/adapters/IAssetsAdapter.h"
#include <atomic>
#include <filesystem>

namespace Korvane::Client::Vantor {
class PlatformClient;

class Assets : public IAssetsAdapter, public CoroutineOwner {
public:
    Assets(PlatformClient& platform, std::string clientId);

    Task<OrderedMap<std::string, AssetInfo>> LoadMetadata(Names names) override;
    Task<OrderedMap<std::string, std::string>> Load(Names names, ProgressCallback onProgress) override;
    Task<Names> RemoveObsoleteAssets() override;
    Names GetCached() const override;
    std::string GetChecksum(const std::string& assetName) const override;
    std::string Get(const std::string& assetName) const override;

private:
    /// They count as not cached, and are downloaded again.
    Task<> ForgetDamagedFiles();
    Task<> LoadFiles(std::shared_ptr<std::vector<AssetInfo>> missing,
                     std::shared_ptr<std::atomic<std::int64_t>> loaded);
    std::filesystem::path PathOf(const std::string& assetName) const;
    PlatformClient& _platform;
    const std::string _clientId;
    const std::filesystem::path _folder, _checksumFile;
    OrderedMap<std::string, std::string> _checksums;
};

} // namespace Korvane::Client::Vantor
