#pragma once
#include <string>
#include <vector>

namespace Korvane::Client {

/// Maps asset ids to file paths on this device.
class IAssetPathProvider {
public:
    virtual ~IAssetPathProvider() = default;
    /// Empty when there is none.
    virtual std::string GetPath(const std::string& assetId) const = 0;
    /// For optional assets: false if `GetPath` would report that there is none.
    virtual bool Has(const std::string& assetId) const = 0;
    virtual std::vector<std::string> GetAllPaths() const = 0;
};

} // namespace Korvane::Client
