#pragma once

namespace Korvane::Client {

/// What the app asks of a device with a battery and little memory.
class QualitySettingsService {
public:
    QualitySettingsService();
    /// The screen may go dark when nobody touches it.
    void EnableSleepTimeout();
    void DisableSleepTimeout();
    /// New textures get more of each frame and of the memory, as long as nobody plays.
    void EnableLoadSettings();
    void DisableLoadSettings();
};

} // namespace Korvane::Client
