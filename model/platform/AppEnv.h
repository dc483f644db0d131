#pragma once
#include "model/Records.h"

namespace Korvane::Model {

/// Device and build information, sent to the platform and the gateway.
struct AppEnv {
    std::string BuildId, ClientVersion;
    std::optional<std::string> Definition;
    std::string DeviceType, DistChannel, DeviceAccountId, InstallationId, Locale, OsVersion, Os;
    int UtcOffsetInSeconds = 0;
};
BOOST_DESCRIBE_STRUCT(AppEnv, (),
                      (BuildId, ClientVersion, Definition, DeviceType, DistChannel, DeviceAccountId, InstallationId,
                       Locale, OsVersion, Os, UtcOffsetInSeconds))

/// Truncated to quarter hours. Throws an ArgumentException outside UTC-12 to UTC+14.
int GetUtcOffsetInMinutes(const AppEnv& appEnv);

} // namespace Korvane::Model
