#pragma once
#include <string>
#include <vector>

namespace Korvane::Client {

/// A clip that can tell which names it expects its player to bind.
struct IClipAssetWithExposedReferences {
    virtual ~IClipAssetWithExposedReferences() = default;
    virtual std::vector<std::string> GetExposedReferencesNames() const = 0;
};

} // namespace Korvane::Client
