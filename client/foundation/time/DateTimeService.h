#pragma once
#include "client/foundation/time/IDateTimeService.h"
#include "common/container/Services.h"
#include "common/tasks/Task.h"
#include <optional>

namespace Korvane::Client {
struct NetworkSettings;

/// Takes the device's date once, at start-up, and the time server's when that has answered. In between and afterwards
/// it advances monotonically, also while the app is suspended and when the device's date is changed.
class DateTimeService : public IDateTimeService, public IInitializable, public Service {
public:
    explicit DateTimeService(const NetworkSettings& settings) : _settings(settings) {}

    DateTime CurrentUtcTime() const override;
    void Initialize() override;
    /// Asks the time server once. When that fails the time stays as it was.
    Task<> GetNetworkTime();

private:
    const NetworkSettings& _settings;
    std::optional<DateTime> _start; // the time at the program clock's zero; absent before `Initialize`
};

} // namespace Korvane::Client
