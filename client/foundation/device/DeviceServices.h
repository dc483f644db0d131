#pragma once
#include "common/container/Services.h"
#include <cstdint>

namespace Korvane::Client {

class ISystemInfoAdapter {
public:
    virtual ~ISystemInfoAdapter() = default;
    virtual std::int64_t GetSystemMemorySize() const = 0; // in megabytes
};
class SystemInfoAdapter : public ISystemInfoAdapter {
public:
    std::int64_t GetSystemMemorySize() const override;
};

class IMetricsProvider {
public:
    virtual ~IMetricsProvider() = default;
    virtual int GetCurrentFps() const = 0;
};
/// Counts the frames that are seen over half a second of real time.
class MetricsProvider : public IMetricsProvider, public Common::ITickable {
public:
    MetricsProvider();
    void Tick() override;
    int GetCurrentFps() const override { return _currentFps; }

private:
    static constexpr double FpsMeasurePeriod = 0.5;
    int _accumulator = 0, _currentFps = 0;
    double _nextPeriod;
};

/// Opens this app's page in the app store.
struct MarketplaceRedirector {
    static void Redirect();
};

} // namespace Korvane::Client
