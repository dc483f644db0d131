#include "combat_engine/abilities/AbilityGraph.h"
#include "combat_engine/abilities/AbilityController.h"
#include "combat_engine/abilities/NodeKind.h"
#include <unordered_set>

namespace Korvane::Combat {

namespace {
/// Assigns consecutive slot indices to ids, in order of first use.
struct SlotAllocator {
    std::vector<Guid> Ids;
    int GetSlot(const Guid& id) {
        const auto [slot, isNew] = _slots.try_emplace(id, int(Ids.size()));
        if (isNew) Ids.push_back(id);
        return slot->second;
    }

private:
    std::unordered_map<Guid, int> _slots;
};
} // namespace

static std::optional<GraphConstant> Prepare(const AbilityNodeData& data) {
    return data.Value ? std::optional<GraphConstant>(*data.Value) : std::nullopt;
}

static AbilityGraph::Variable Prepare(const AbilityVariable& variable) {
    AbilityGraph::Variable prepared{variable.Id, {}};
    for (const auto& [level, data] : variable.Levels) prepared.Levels.emplace_back(level, Prepare(data));
    std::ranges::stable_sort(prepared.Levels, std::greater(), [](const auto& entry) { return entry.first; });
    return prepared;
}

std::shared_ptr<const AbilityGraph> PrepareAbility(std::shared_ptr<const Model::Ability> ability) {
    auto graph = std::make_shared<AbilityGraph>();
    std::unordered_map<Guid, int> nodes;
    std::unordered_set<Guid> successors;
    for (int at = 0; const auto& node : ability->Nodes) {
        nodes.try_emplace(node.Id, at++);
        successors.insert(node.OutputNodes.begin(), node.OutputNodes.end());
    }
    const auto find = [&](const Guid& id) {
        const auto found = nodes.find(id);
        return found == nodes.end() ? AbilityGraph::None : found->second;
    };

    SlotAllocator results;
    for (const auto& node : ability->Nodes) {
        auto& prepared = graph->Nodes.emplace_back(&node, FindNodeKind(node.Controller));
        if (node.AssignedValue) prepared.AssignedValue = Prepare(*node.AssignedValue);
        prepared.ResultSlot = results.GetSlot(node.Id);
        for (const auto& id : node.InputNodes)
            prepared.InputSlots.push_back(id.IsEmpty() ? AbilityGraph::None : results.GetSlot(id));
        prepared.FirstSuccessor = find(node.OutputNodes.empty() ? Guid() : node.OutputNodes.front());
        prepared.LastSuccessor = find(node.OutputNodes.empty() ? Guid() : node.OutputNodes.back());
        if (graph->Start == AbilityGraph::None && !successors.contains(node.Id))
            graph->Start = int(graph->Nodes.size()) - 1;
    }
    for (const auto& variable : ability->Variables) graph->Variables.push_back(Prepare(variable));
    graph->ResultIds = std::move(results.Ids);
    graph->Ability = std::move(ability);
    return graph;
}

const ExecutionResult& GetExecutionResult(const AbilityState& ability, const Guid& nodeId) {
    if (ability.Graph) {
        const auto& ids = ability.Graph->ResultIds;
        const auto slot = std::size_t(std::ranges::find(ids, nodeId) - ids.begin());
        if (slot < ability.CurrentExecutionResults.size() && !ability.CurrentExecutionResults[slot].IsEmpty())
            return ability.CurrentExecutionResults[slot];
    }
    throw ExecutionException("Can not get execution result with id " + nodeId.ToString() + " for ability '" +
                             ability.Ability->Name + "'.");
}

} // namespace Korvane::Combat
