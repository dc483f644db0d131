#pragma once
#include "client/platform/adapters/IVantorAdapter.h"
#include "client/platform/vantor/Assets.h"

namespace Korvane::Client {

/// The platform's drive for assets. An empty list of names means all of them.
class IAssetsAdapter : public IVantorAdapter<Vantor::Assets> {
public:
    virtual void LoadMetadata(std::vector<std::string> names, Vantor::Assets::LoadMetadataSuccessCallback onSuccess,
                              Vantor::Assets::ErrorCallback onError) = 0;
    /// Brings what is missing or has changed to this device.
    virtual void Load(std::vector<std::string> names, Vantor::Assets::SuccessCallback onSuccess,
                      Vantor::Assets::ErrorCallback onError, Vantor::Assets::ProgressCallback onProgress) = 0;
    virtual void RemoveObsoleteAssets(Vantor::Assets::RemoveObsoleteAssetsCompleteCallback onComplete,
                                      Vantor::Assets::RemoveObsoleteAssetsFailedCallback onError) = 0;

    // ---- of the file on this device; empty when there is none
    virtual std::string GetChecksum(const std::string& assetName) const = 0;
    virtual std::string Get(const std::string& assetName) const = 0;
};

} // namespace Korvane::Client
