/*
 * Writes frame rate, sleep and upload values straight into the global DeviceSettings. The service
 * keeps no state and counts no calls, so the last call wins: one Disable undoes any number of
 * Enables.
 */
#include "client/foundation/settings/QualitySettingsService.h"
#include "engine/device/Device.h"

namespace Korvane::Client {
using Engine::DeviceSettings;

QualitySettingsService::QualitySettingsService() { DeviceSettings::Get().frameRate = FrameRate; }

void QualitySettingsService::EnableSleepTimeout() { DeviceSettings::Get().allowsSleep = true; }
void QualitySettingsService::DisableSleepTimeout() { DeviceSettings::Get().allowsSleep = false; }

// Both limits change together: 4 ms with 16 MB while loading, otherwise 2 ms with 4 MB. The
// constructor doesn't set them.
static void SetUpload(int milliseconds, int megabytes) {
    DeviceSettings::Get().uploadMilliseconds = milliseconds;
    DeviceSettings::Get().uploadMegabytes = megabytes;
}

void QualitySettingsService::EnableLoadSettings() { SetUpload(MaxTimeSlice, MaxUploadBufferSize); }
void QualitySettingsService::DisableLoadSettings() { SetUpload(MinTimeSlice, MinUploadBufferSize); }

} // namespace Korvane::Client
