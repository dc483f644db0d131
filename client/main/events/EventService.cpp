/*
 * Keeps the events and their instances in memory and answers queries from there, so a lookup makes
 * no request and its data is as old as the last update. The updates load in the background and
 * replace the lists after the await. _currentInstances is a snapshot made from _instances and the
 * clock, which is why IsAvailable compares the dates again.
 */
#include "client/main/events/EventService.h"
#include "client/foundation/time/IDateTimeService.h"
#include "common/lists/Lists.h"
#include "gateway/ApiGatewayClient.h"
#include "gateway/BlueprintClients.h"
#include "gateway/ErrorHandlingHttpClient.h"

namespace Korvane::Client {

using Model::EventInstance;

Task<> EventService::UpdateAllEventAsync() {
    _events = co_await RunOnWorker([this] { return _gateway.Blueprints().EventRepository->GetAll(); });
}

Task<> EventService::UpdateAllEventInstancesAsync() {
    _instances = co_await _httpClient.RunInBackground([&repository = *_gateway.Blueprints().EventInstanceRepository] {
        // Update goes first, so that GetAll returns the refreshed instances.
        repository.Update();
        return repository.GetAll();
    });
    _currentInstances = Model::EventInstanceHelper::Ongoing(_instances, _clock.CurrentUtcTime());
}

Task<> EventService::RefreshAsync() {
    try {
        // In this order a failure here skips the instances too, while a failure in the second step
        // keeps the events already loaded.
        co_await UpdateAllEventAsync();
        co_await UpdateAllEventInstancesAsync();
    } catch (...) {
        LogFailure("[EventService] The events could not be read", std::current_exception());
    }
}

std::shared_ptr<const Model::Event> EventService::Get(const std::string& eventId) const {
    return FindOrNull(_events, eventId, &Model::Event::Id);
}
std::shared_ptr<const EventInstance> EventService::GetEventInstance(const Guid& instanceId) const {
    return FindOrNull(_instances, instanceId, &EventInstance::Id);
}
std::shared_ptr<const EventInstance> EventService::GetEventInstance(const std::string& eventId) const {
    return FindOrNull(_instances, eventId, &EventInstance::EventId);
}

bool EventService::IsAvailable(const EventInstance& instance) const {
    const auto now = _clock.CurrentUtcTime();
    // The match is by Id, so an instance object from an earlier update still works. The start and
    // end moments both count as inside.
    return FindOrNull(_currentInstances, instance.Id, &EventInstance::Id) && instance.Start <= now &&
           instance.End >= now;
}

EventInstances EventService::GetComingSoonEvents() const {
    return GetFutureEvents(&EventInstance::Start, ComingSoonEventStatus);
}
EventInstances EventService::GetEndingSoonEvents() const {
    return GetFutureEvents(&EventInstance::End, EndingSoonEventStatus);
}

EventInstances EventService::GetFutureEvents(DateTime EventInstance::* moment, TimeSpan within) const {
    const auto now = _clock.CurrentUtcTime();
    EventInstances future;
    // Both limits are exclusive: within 24 hours, a start in 23 hours is listed, but one in
    // exactly 24 hours or right now is not.
    for (const auto& instance : _instances)
        if (const auto left = (*instance).*moment - now; left > TimeSpan(0) && left < within)
            future.push_back(instance);
    return future;
}

TimeSpan EventService::GetRemainingTime(const EventInstance& instance) const {
    return instance.End - _clock.CurrentUtcTime();
}

} // namespace Korvane::Client
