#pragma once
#include "client/foundation/assets/IAssetPathProvider.h"

namespace Korvane::Client {

/// Paths of the bundles packaged with the app.
class StreamingAssetPathProvider : public IAssetPathProvider {
public:
    std::string GetPath(const std::string& assetId) const override;
    bool Has(const std::string&) const override { return true; }
    std::vector<std::string> GetAllPaths() const override { return {}; }
};

} // namespace Korvane::Client
