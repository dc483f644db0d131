#pragma once
#include "client/platform/vantor/AsyncService.h"
#include "common/lists/OrderedMap.h"

namespace Korvane::Client::Vantor {

/// Files that the platform keeps for the game, and their copies on this device. An empty list of names means all.
class Assets : AsyncService {
public:
    enum class ErrorCode { ErrorAssetNotFound = -1, ErrorOther = -100 };
    DESCRIBE_NESTED_ENUM(ErrorCode, ErrorAssetNotFound, ErrorOther)

    struct Info {
        std::string Name, Hash, CdnUrl;
        std::int64_t Size = 0, Modified = 0;
        BOOST_DESCRIBE_CLASS(Info, (), (Name, Hash, CdnUrl, Size, Modified), (), ())
    };
    using Names = std::vector<std::string>;
    using LoadMetadataSuccessCallback = std::function<void(const OrderedMap<std::string, Info>&)>;
    using SuccessCallback = std::function<void(const OrderedMap<std::string, std::string>& pathsByName)>;
    using ErrorCallback = std::function<void(const Names& requested, const Names& missing, ErrorCode, std::string)>;
    using ProgressCallback = std::function<void(const OrderedMap<std::string, std::string>& downloaded,
                                                const Names& loading, double bytesTotal, double bytesLoaded)>;
    using RemoveObsoleteAssetsCompleteCallback = std::function<void(const Names& removedFiles)>;
    using RemoveObsoleteAssetsFailedCallback = std::function<void(ErrorCode, const std::string& message)>;

    explicit Assets(std::shared_ptr<Vantor::Session> session);

    void LoadMetadata(Names names, LoadMetadataSuccessCallback onSuccess, ErrorCallback onError);
    /// Brings what is missing or has changed to this device.
    void Load(Names names, SuccessCallback onSuccess, ErrorCallback onError, ProgressCallback onProgress);
    /// Deletes the copies of assets that the platform no longer lists.
    void RemoveObsoleteAssets(RemoveObsoleteAssetsCompleteCallback onComplete,
                              RemoveObsoleteAssetsFailedCallback onError);

    // ---- of the copy on this device; empty when there is none
    std::string GetChecksum(const std::string& name) const;
    std::string Get(const std::string& name) const;
};

} // namespace Korvane::Client::Vantor
