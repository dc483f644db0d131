/*
 * Works out whether an unlock requirement is met for a player and whether a map node can be
 * played. The dispatcher fetches the player's record of the required node and hands it to the
 * calculator, which combines it with the clock into a status and a time window. Verify reduces
 * that status to a list of reasons, and IsNodePlayable takes an empty list to mean that the island
 * is open.
 */
#include "model/map/Unlocking.h"
#include <algorithm>

namespace Korvane::Model {

using std::chrono::hours;

// An empty id counts as no id, so such a requirement depends on time alone.
static bool NeedsNode(const UnlockRequirement& requirement) {
    return requirement.DungeonPlayed && !requirement.DungeonPlayed->empty();
}

/// Saturates at the largest date.
static DateTime AddHours(DateTime time, unsigned count) {
    // The room left is cut to whole hours, so the sum cannot pass the maximum: with 90 minutes
    // left, a count of 5 adds 1 hour.
    return time + std::min(hours(count), std::chrono::floor<hours>(DateTime::Max - time));
}

UnlockDetails UnlockCalculator::GetUnlockDetails(const UnlockRequirement& requirement,
                                                 const MapNodeResolved* finished) const {
    if (NeedsNode(requirement) && !finished) return {UnlockStatus::NotStarted};

    // With a fixed date of 10:00, a node finished at 08:00 and a delay of 3 hours, the start
    // becomes 11:00, the later of the two.
    UnlockDetails details{UnlockStatus::Active, requirement.DateTimeMustHavePassed};
    // An optional time without a value counts as earlier than any.
    if (finished)
        details.StartTime = std::max(details.StartTime,
                                     std::optional(AddHours(finished->CreatedAt, requirement.DungeonPlayedHoursDelay)));
    // Zero hours count as no limit. A start at 11:00 with 2 active hours gives an end of 13:00,
    // and at 13:00 sharp the status is already Ended.
    if (details.StartTime && requirement.ActiveHours.value_or(0))
        details.EndTime = AddHours(*details.StartTime, *requirement.ActiveHours);

    // Read once, so that both checks below use the same moment.
    const auto now = _utcNow();
    if (details.StartTime && now < *details.StartTime)
        details.CurrentStatus = UnlockStatus::NotStarted;
    else if (details.EndTime && now >= *details.EndTime)
        details.CurrentStatus = UnlockStatus::Ended;
    return details;
}

UnlockDetails UnlockRequirementsDispatcher::GetUnlockDetails(const UnlockRequirement& requirement,
                                                             const Guid& playerId) const {
    std::vector<std::shared_ptr<MapNodeResolved>> finished;
    if (NeedsNode(requirement)) finished = _resolvedNodes.GetByCriteria({playerId, {*requirement.DungeonPlayed}});
    // The vector keeps the record alive while the calculator uses the raw pointer.
    return _calculator.GetUnlockDetails(requirement, finished.empty() ? nullptr : finished[0].get());
}

std::vector<std::string> UnlockRequirementsDispatcher::Verify(const std::optional<UnlockRequirement>& requirement,
                                                              const Guid& playerId) const {
    if (!requirement) return {};
    switch (GetUnlockDetails(*requirement, playerId).CurrentStatus) {
    case UnlockStatus::NotStarted:
        return {"Requirement has not started"};
    case UnlockStatus::Ended:
        return {"Requirement has ended"};
    case UnlockStatus::Active:
        break;
    }
    return {};
}

bool NodePlayableVerifier::IsNodePlayable(const std::string& mapNodeId, const Guid& playerId) const {
    const auto node = GetNonNull(_mapNodes, mapNodeId);
    const auto island = GetNonNull(_islands, node->IslandId);
    const bool isEntry = !island->MapNodeIds.empty() && island->MapNodeIds.front() == mapNodeId;
    // Either condition is enough: a finished neighbour makes even the entry node of a locked
    // island playable.
    return (isEntry && _requirements.Verify(island->UnlockRequirement, playerId).empty()) ||
           !_resolvedNodes.GetByCriteria({playerId, node->AdjacentMapNodeIds}).empty();
}

} // namespace Korvane::Model
