#pragma once

namespace Korvane::Client {

/// Smooths a measured value, such as a progress that comes in jumps.
class Kalman {
public:
    Kalman(double processNoise, double sensorNoise, double estimatedError, double initialValue)
        : _processNoise(processNoise), _sensorNoise(sensorNoise), _estimatedError(estimatedError),
          _value(initialValue) {}

    double GetFilteredValue(double measurement) {
        _estimatedError += _processNoise;
        const double gain = _estimatedError / (_estimatedError + _sensorNoise);
        _value += gain * (measurement - _value);
        _estimatedError *= 1 - gain;
        return _value;
    }

    /// More process noise follows the measurements faster, more sensor noise smooths them more.
    void SetParameters(double processNoise, double sensorNoise) {
        _processNoise = processNoise, _sensorNoise = sensorNoise;
    }
    void SetParameters(double processNoise, double sensorNoise, double estimatedError) {
        SetParameters(processNoise, sensorNoise);
        _estimatedError = estimatedError;
    }
    double GetProcessNoise() const { return _processNoise; }
    double GetSensorNoise() const { return _sensorNoise; }
    /// It changes with each measurement.
    double GetEstimatedError() const { return _estimatedError; }

private:
    double _processNoise, _sensorNoise, _estimatedError, _value;
};

} // namespace Korvane::Client
