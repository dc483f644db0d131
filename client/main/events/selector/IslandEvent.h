#pragma once
#include "client/main/events/EventService.h"
#include "model/map/Island.h"

namespace Korvane::Client {
class IIslandService;

/// A run of an event, with the island on which it is played. That has at least one level.
struct IslandEvent {
    std::shared_ptr<const Model::Island> Island;
    std::shared_ptr<const Model::EventInstance> Instance;
};
using IslandEvents = std::vector<IslandEvent>;

/// Sorts the runs by `order` and finds their islands. A run without levels is logged and left out.
IslandEvents PairWithIslands(EventInstances runs, DateTime Model::EventInstance::* order,
                             const IIslandService& islands);
bool ContainsEvent(const EventInstances& runs, const std::string& eventId);
/// Days and hours, or hours and minutes on the last day.
std::string GetEventTimerText(TimeSpan remaining);

} // namespace Korvane::Client
