#pragma once
#include "client/foundation/time/IDateTimeService.h"
#include "common/container/Services.h"
#include "common/tasks/Task.h"
#include <optional>

namespace Korvane::Client {
struct NetworkSettings;

/// Takes the device's date once, at start-up, corrects it by that of the gateway, and takes the time server's when that
/// has answered. In between and afterwards it advances monotonically, also while the app is suspended and when the
/// device's date is changed.
class DateTimeService : public IDateTimeService, public IInitializable, public Service {
public:
    explicit DateTimeService(const NetworkSettings& settings) : _settings(settings) {}

    DateTime CurrentUtcTime() const override;
    void Initialize() override;
    /// Asks the time server, if there is one, until it answers. Meanwhile the time goes on as it was.
    Task<> GetNetworkTime();
    /// Corrects the time by the date of a reply that has just arrived, unless they agree. Does nothing once the time
    /// server has answered.
    void CorrectBy(DateTime replyDate);

private:
    const NetworkSettings& _settings;
    bool _isNetworkTime = false;
    std::optional<DateTime> _start; // the time at the program clock's zero; absent before `Initialize`
};

} // namespace Korvane::Client
