#pragma once
#include "model/platform/AppEnv.h"

namespace Korvane::Client {

/// Says to the platform and the gateway which device and build this is.
struct AppEnvFactory {
    static constexpr const char* DistributionChannel = "GooglePlay";

    /// Each has a new `InstallationId`.
    static Model::AppEnv Create();
    /// "1.4.2_731" becomes "1.4.2".
    static std::string FormatVersion(const std::string& version);
};

} // namespace Korvane::Client
