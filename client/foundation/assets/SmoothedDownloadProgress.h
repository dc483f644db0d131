#pragma once
#include "client/foundation/time/Kalman.h"
#include <string>

namespace Korvane::Client {

inline constexpr double Megabyte = 1024 * 1024;

/// "(12.3mb / 250mb)". The decimals are those of the loaded part, in the device's notation.
std::string FormatDownload(double loaded, double total, int decimals);

/// A download's progress as it is shown: smoothed, and creeping forward between reports. In bytes.
class SmoothedDownloadProgress {
public:
    void Report(double progress, double total) { _previousProgress = progress, _total = total; }
    /// Returns the progress to show in this frame.
    double Step(double deltaTime) {
        constexpr double FakeBytes = 100; // in a second
        return _kalmanFilter.GetFilteredValue(_previousProgress += FakeBytes * deltaTime);
    }
    double Total() const { return _total; }

private:
    double _previousProgress = 0, _total = 0;
    Kalman _kalmanFilter{0.25, 302, 10023, 0};
};

} // namespace Korvane::Client
