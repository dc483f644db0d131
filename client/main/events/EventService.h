#pragma once
#include "common/tasks/Task.h"
#include "model/events/Event.h"

namespace Korvane::Gateway {
class ApiGatewayClient;
class ErrorHandlingHttpClient;
} // namespace Korvane::Gateway

namespace Korvane::Client {
using namespace Common;
class IDateTimeService;

using EventInstances = std::vector<std::shared_ptr<const Model::EventInstance>>;

/// The time-limited events and their instances.
class EventService : public Service {
public:
    static constexpr TimeSpan ComingSoonEventStatus = std::chrono::hours(24),
                              EndingSoonEventStatus = std::chrono::hours(2);

    EventService(const Gateway::ApiGatewayClient& gateway, Gateway::ErrorHandlingHttpClient& httpClient,
                 const IDateTimeService& clock)
        : _gateway(gateway), _httpClient(httpClient), _clock(clock) {}

    // The previous data stays until the new data is loaded, and on failure.
    Task<> UpdateAllEventAsync();
    /// Also finds instances added since the app started. The game reads them by itself, so a failure is thrown but
    /// opens no connection dialog.
    Task<> UpdateAllEventInstancesAsync();
    /// Does both. The cached data suffices, so a failure is only logged and opens no connection dialog.
    Task<> RefreshAsync();

    /// Null when there is none.
    std::shared_ptr<const Model::Event> Get(const std::string& eventId) const;
    std::shared_ptr<const Model::EventInstance> GetEventInstance(const Guid& instanceId) const;
    /// The event's first instance, whatever its dates.
    std::shared_ptr<const Model::EventInstance> GetEventInstance(const std::string& eventId) const;
    std::vector<std::shared_ptr<const Model::Event>> GetAll() const { return _events; }
    EventInstances GetAllEventInstances() const { return _instances; }
    /// The instances that were ongoing at the last update.
    EventInstances GetAllCurrentEventInstances() const { return _currentInstances; }

    /// Whether the player can enter: it was ongoing at the last update, and still is.
    bool IsAvailable(const Model::EventInstance& instance) const;
    EventInstances GetComingSoonEvents() const;
    EventInstances GetEndingSoonEvents() const;
    /// Negative once it has ended.
    TimeSpan GetRemainingTime(const Model::EventInstance& instance) const;

private:
    EventInstances GetFutureEvents(DateTime Model::EventInstance::* moment, TimeSpan within) const;

    const Gateway::ApiGatewayClient& _gateway;
    Gateway::ErrorHandlingHttpClient& _httpClient;
    const IDateTimeService& _clock;
    std::vector<std::shared_ptr<const Model::Event>> _events;
    EventInstances _instances, _currentInstances;
};

} // namespace Korvane::Client
