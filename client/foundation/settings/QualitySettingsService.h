#pragma once

namespace Korvane::Client {

/// App-wide device settings: frame rate, screen sleep and texture upload budget.
class QualitySettingsService {
public:
    static constexpr int FrameRate = 30;
    // The per-frame time budget and the buffer size of texture uploads.
    static constexpr int MinTimeSlice = 2, MaxTimeSlice = 4;                // milliseconds
    static constexpr int MinUploadBufferSize = 4, MaxUploadBufferSize = 16; // megabytes

    QualitySettingsService();

    /// Lets the screen sleep according to the device's setting.
    void EnableSleepTimeout();
    /// Keeps the screen on, for loading and battles.
    void DisableSleepTimeout();

    /// Loads faster, at the cost of smooth frames.
    void EnableLoadSettings();
    void DisableLoadSettings();
};

} // namespace Korvane::Client
