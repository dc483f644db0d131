#pragma once

namespace Korvane::Client {

/// What the whole app asks of the device.
class QualitySettingsService {
public:
    static constexpr int FrameRate = 30;
    // How much of a frame new textures may take, and how much memory on their way.
    static constexpr int MinTimeSlice = 2, MaxTimeSlice = 4;                // milliseconds
    static constexpr int MinUploadBufferSize = 4, MaxUploadBufferSize = 16; // megabytes

    QualitySettingsService();

    /// The screen goes dark as the device is set.
    void EnableSleepTimeout();
    /// It stays on: while something loads, and through a battle.
    void DisableSleepTimeout();

    /// Loads faster, at the cost of smooth frames.
    void EnableLoadSettings();
    void DisableLoadSettings();
};

} // namespace Korvane::Client
