#pragma once
#include "client/foundation/time/IDateTimeService.h"
#include "common/container/Services.h"
#include "common/tasks/Task.h"
#include <optional>

namespace Korvane::Client {
struct NetworkSettings;

/// Until the time server has answered, and without one, this is the program's clock. From then on the time only moves
/// on, also while the app sleeps, and whatever happens to the device's calendar.
class DateTimeService : public IDateTimeService, public IInitializable, public Service {
public:
    explicit DateTimeService(const NetworkSettings& settings) : _settings(settings) {}

    DateTime CurrentUtcTime() const override;
    void Initialize() override { GetNetworkTime(); }
    /// Asks the time server once. When that fails the time stays as it was.
    Task<> GetNetworkTime();

private:
    const NetworkSettings& _settings;
    std::optional<DateTime> _start; // the network's time when the program's clock began to count
};

} // namespace Korvane::Client
