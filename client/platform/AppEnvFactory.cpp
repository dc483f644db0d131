/*
 * Collects device and build data into one AppEnv, read anew on each call.
 */
#include "client/platform/AppEnvFactory.h"
#include "client/foundation/time/IDateTimeService.h"
#include "common/numbers/Guid.h"
#include "common/tasks/Clock.h"
#include "engine/device/Device.h"

namespace Korvane::Client {

// Without an underscore `find` gives npos, and the whole version is returned.
std::string AppEnvFactory::FormatVersion(const std::string& version) { return version.substr(0, version.find('_')); }

Model::AppEnv AppEnvFactory::Create() {
    const auto& device = Engine::Device::Get();
    // The UTC offset is taken for the current moment, as daylight saving can change it; dividing
    // by one second gives a plain count, such as 7200 for UTC+2.
    return {.BuildId = device.buildId,
            .ClientVersion = FormatVersion(device.version),
            .DeviceType = device.kind,
            .DistChannel = DistributionChannel,
            .DeviceAccountId = device.id,
            .InstallationId = Guid::New().ToString(),
            .Locale = device.locale,
            .OsVersion = device.model,
            .Os = device.platform,
            .UtcOffsetInSeconds = int(UtcOffsetAt(DateTimeProvider::UtcNow()) / std::chrono::seconds(1))};
}

} // namespace Korvane::Client
