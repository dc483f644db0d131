#include "client/foundation/device/QualitySettingsService.h"
#include "engine/device/Device.h"

namespace Korvane::Client {
using Engine::DeviceSettings;

QualitySettingsService::QualitySettingsService() { DeviceSettings::Get().frameRate = 30; }

void QualitySettingsService::EnableSleepTimeout() { DeviceSettings::Get().sleeps = true; }
void QualitySettingsService::DisableSleepTimeout() { DeviceSettings::Get().sleeps = false; }

static void SetUpload(int milliseconds, int megabytes) {
    DeviceSettings::Get().uploadMilliseconds = milliseconds;
    DeviceSettings::Get().uploadMegabytes = megabytes;
}
void QualitySettingsService::EnableLoadSettings() { SetUpload(4, 16); }
void QualitySettingsService::DisableLoadSettings() { SetUpload(2, 4); }

} // namespace Korvane::Client
