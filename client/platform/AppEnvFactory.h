#pragma once
#include "model/platform/AppEnv.h"

namespace Korvane::Client {

/// Builds the device and build description that is sent to the platform and the gateway.
struct AppEnvFactory {
    static constexpr const char* DistributionChannel = "GooglePlay";

    /// Every call generates a new `InstallationId`.
    static Model::AppEnv Create();
    /// "1.4.2_731" becomes "1.4.2".
    static std::string FormatVersion(const std::string& version);
};

} // namespace Korvane::Client
