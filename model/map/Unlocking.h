#pragma once
#include "common/tasks/Clock.h"
#include "model/Repositories.h"
#include "model/map/Island.h"
#include <functional>

namespace Korvane::Model {

enum class UnlockStatus { NotStarted, Active, Ended };
DESCRIBE_ENUM(UnlockStatus, NotStarted, Active, Ended)

struct UnlockDetails {
    UnlockStatus CurrentStatus{};
    std::optional<DateTime> StartTime, EndTime;
};

class UnlockCalculator {
public:
    explicit UnlockCalculator(std::function<DateTime()> utcNow = DateTimeProvider::UtcNow)
        : _utcNow(std::move(utcNow)) {}

    /// `finished` is the player's record of the required map node, null while there is none.
    UnlockDetails GetUnlockDetails(const UnlockRequirement& requirement, const MapNodeResolved* finished) const;

private:
    const std::function<DateTime()> _utcNow;
};

/// The query for a player's finished nodes.
using IResolvedNodes = ISearchableRepository<MapNodeResolved, MapNodeCriteria>;

class UnlockRequirementsDispatcher {
public:
    UnlockRequirementsDispatcher(const IResolvedNodes& resolvedNodes, const UnlockCalculator& calculator)
        : _resolvedNodes(resolvedNodes), _calculator(calculator) {}

    /// The reasons why the requirement is not met; empty when it is met or there is none.
    std::vector<std::string> Verify(const std::optional<UnlockRequirement>& requirement, const Guid& playerId) const;
    /// The requirement's status and time window for the player.
    UnlockDetails GetUnlockDetails(const UnlockRequirement& requirement, const Guid& playerId) const;

private:
    const IResolvedNodes& _resolvedNodes;
    const UnlockCalculator& _calculator;
};

class NodePlayableVerifier {
public:
    NodePlayableVerifier(const IResolvedNodes& resolvedNodes, const IReadOnlyMapNodeRepository& mapNodes,
                         const IReadOnlyIslandRepository& islands, const UnlockRequirementsDispatcher& requirements)
        : _resolvedNodes(resolvedNodes), _mapNodes(mapNodes), _islands(islands), _requirements(requirements) {}

    /// True for the first node of an unlocked island and for every node adjacent to a finished one.
    bool IsNodePlayable(const std::string& mapNodeId, const Guid& playerId) const;

private:
    const IResolvedNodes& _resolvedNodes;
    const IReadOnlyMapNodeRepository& _mapNodes;
    const IReadOnlyIslandRepository& _islands;
    const UnlockRequirementsDispatcher& _requirements;
};

} // namespace Korvane::Model
