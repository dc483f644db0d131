#pragma once
#include "client/foundation/time/IDateTimeService.h"
#include "common/container/Services.h"
#include "common/tasks/Task.h"
#include <optional>

namespace Korvane::Client {
struct NetworkSettings;

/// Uses the program's clock until a time server has answered. From then on it advances monotonically, also while the
/// app is suspended and when the device's date is changed.
class DateTimeService : public IDateTimeService, public IInitializable, public Service {
public:
    explicit DateTimeService(const NetworkSettings& settings) : _settings(settings) {}

    DateTime CurrentUtcTime() const override;
    void Initialize() override { GetNetworkTime(); }
    /// Asks the time server once. When that fails the time stays as it was.
    Task<> GetNetworkTime();

private:
    const NetworkSettings& _settings;
    std::optional<DateTime> _start; // the network time at the program clock's zero
};

} // namespace Korvane::Client
