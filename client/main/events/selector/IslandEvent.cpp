/*
 * Turns runs of events into list entries and offers the lookups and texts that go with them.
 * PairWithIslands sorts the runs before it pairs them, so the result keeps the chosen order even
 * where runs are dropped.
 */
#include "client/main/events/selector/IslandEvent.h"
#include "client/foundation/log/ILog.h"
#include "client/foundation/text/Presentation.h"
#include "client/services/islands/IslandService.h"
#include <algorithm>

namespace Korvane::Client {

IslandEvents PairWithIslands(EventInstances runs, DateTime Model::EventInstance::* order,
                             const IIslandService& islands) {
    // Stable, so runs with the same time keep the order in which they were passed in.
    std::ranges::stable_sort(runs, {}, [order](const auto& run) { return (*run).*order; });
    IslandEvents pairs;
    for (const auto& run : runs) {
        // The first island whose unlock requirement names the event is taken. Islands without a
        // requirement are passed over before it is dereferenced.
        const auto island = std::ranges::find_if(islands.GetAll(), [&](const auto& each) {
            return each->UnlockRequirement && each->UnlockRequirement->EventId == run->EventId;
        });
        if (island == islands.GetAll().end() || (*island)->MapNodeIds.empty())
            Log::Instance().Error("The event " + run->EventId + " has no island with levels.");
        else
            pairs.push_back({*island, run});
    }
    return pairs;
}

bool ContainsEvent(const EventInstances& runs, const std::string& eventId) {
    return std::ranges::any_of(runs, [&](const auto& run) { return run->EventId == eventId; });
}

std::string GetEventTimerText(TimeSpan remaining) {
    // Exactly 24 hours still counts as days and hours; 23 hours 59 minutes is given in hours and
    // minutes.
    if (remaining >= std::chrono::days(1)) return ToPresentation(remaining, {TimeUnit::Day, TimeUnit::Hour});
    return ToPresentation(remaining, {TimeUnit::Hour, TimeUnit::Minute});
}

} // namespace Korvane::Client
