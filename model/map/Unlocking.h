#pragma once
#include "model/Repositories.h"
#include "model/map/Island.h"

namespace Korvane::Model {

enum class UnlockStatus { NotStarted, Active, Ended };
DESCRIBE_ENUM(UnlockStatus, NotStarted, Active, Ended)

struct UnlockDetails {
    UnlockStatus CurrentStatus{};
    std::optional<DateTime> StartTime, EndTime;
};

class UnlockCalculator {
public:
    /// `finished` is the player's record of the required map node, null while there is none.
    UnlockDetails GetUnlockDetails(const UnlockRequirement& requirement, const MapNodeResolved* finished) const;
};

/// All that the rules below ask about a player.
using IResolvedNodes = ISearchableRepository<MapNodeResolved, MapNodeCriteria>;

class UnlockRequirementsDispatcher {
public:
    UnlockRequirementsDispatcher(const IResolvedNodes& resolvedNodes, const UnlockCalculator& calculator)
        : _resolvedNodes(resolvedNodes), _calculator(calculator) {}

    /// What keeps the player out; nothing when the requirement is met or there is none.
    std::vector<std::string> Verify(const std::optional<UnlockRequirement>& requirement, const Guid& playerId) const;
    /// When the player meets the requirement.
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

    /// The first node of an open island, and every node beside a finished one.
    bool IsNodePlayable(const std::string& mapNodeId, const Guid& playerId) const;

private:
    const IResolvedNodes& _resolvedNodes;
    const IReadOnlyMapNodeRepository& _mapNodes;
    const IReadOnlyIslandRepository& _islands;
    const UnlockRequirementsDispatcher& _requirements;
};

} // namespace Korvane::Model
