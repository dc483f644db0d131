#pragma once

namespace Korvane::Client {

/// Smooths a measured value, such as a progress that comes in jumps.
struct Kalman {
    double ProcessNoise, SensorNoise, EstimatedError, Value;

    double GetFilteredValue(double measurement) {
        EstimatedError += ProcessNoise;
        const double gain = EstimatedError / (EstimatedError + SensorNoise);
        Value += gain * (measurement - Value);
        EstimatedError *= 1 - gain;
        return Value;
    }
};

} // namespace Korvane::Client
