#pragma once
#include "model/Records.h"

namespace Korvane::Model {

/// The device and the build, as both the platform and the gateway get to know them.
struct AppEnv {
    std::string BuildId, ClientVersion, Definition, DeviceType, DistChannel, DeviceAccountId, InstallationId, Locale,
        OsVersion, Os;
    int UtcOffsetInSeconds = 0;
};
BOOST_DESCRIBE_STRUCT(AppEnv, (),
                      (BuildId, ClientVersion, Definition, DeviceType, DistChannel, DeviceAccountId, InstallationId,
                       Locale, OsVersion, Os, UtcOffsetInSeconds))

/// In whole quarters of an hour. Throws an ArgumentException for an offset that no place on earth has.
int GetUtcOffsetInMinutes(const AppEnv& appEnv);

} // namespace Korvane::Model
