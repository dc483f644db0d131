#include "combat_engine/abilities/AbilityGraph.h"
#include "combat_engine/abilities/nodes/NodeKind.h"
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

/// Takes the constant nodes at the start out of the execution, as far as nothing else leads to them or shares their id.
static void FoldConstants(AbilityGraph& graph, SlotAllocator& results) {
    const auto& records = graph.Ability->Nodes;
    const auto isFoldable = [&](const AbilityNode& record) {
        const auto leadsHere = [&](const AbilityNode& other) {
            return std::ranges::count(other.OutputNodes, record.Id);
        };
        return record.Controller == "AssignedVariable" && record.AssignedValue &&
               std::ranges::count(records, record.Id, &AbilityNode::Id) == 1 &&
               std::ranges::count_if(records, leadsHere) <= 1;
    };
    while (graph.Start != AbilityGraph::None && int(graph.Constants.size()) + 1 < AbilityGraph::MaxRecursiveCalls) {
        const auto& node = graph.Nodes[std::size_t(graph.Start)];
        if (!isFoldable(*node.Record) || node.Record->Id.IsEmpty()) return;
        results.GetSlot(node.Record->Id);
        graph.Constants.push_back(ToResult(node.AssignedValue));
        graph.Start = node.FirstSuccessor;
    }
}

std::shared_ptr<const AbilityGraph> PrepareAbility(std::shared_ptr<const Model::Ability> ability) {
    auto graph = std::make_shared<AbilityGraph>();
    graph->Ability = ability;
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

    for (const auto& node : ability->Nodes) {
        auto& prepared = graph->Nodes.emplace_back(&node, FindNodeKind(node.Controller));
        graph->NeedsCards |= prepared.Kind && prepared.Kind->IsHybrid;
        if (node.AssignedValue) prepared.AssignedValue = Prepare(*node.AssignedValue);
        prepared.FirstSuccessor = find(node.OutputNodes.empty() ? Guid() : node.OutputNodes.front());
        prepared.LastSuccessor = find(node.OutputNodes.empty() ? Guid() : node.OutputNodes.back());
        if (!successors.contains(node.Id) && !std::exchange(graph->HasStart, true))
            graph->Start = int(graph->Nodes.size()) - 1;
    }

    SlotAllocator results;
    FoldConstants(*graph, results);
    for (auto& node : graph->Nodes) {
        node.ResultSlot = results.GetSlot(node.Record->Id);
        for (const auto& id : node.Record->InputNodes)
            node.InputSlots.push_back(id.IsEmpty() ? AbilityGraph::None : results.GetSlot(id));
    }
    graph->ResultIds = std::move(results.Ids);
    for (const auto& variable : ability->Variables) graph->Variables.push_back(Prepare(variable));
    return graph;
}

/// As in `AbilitySteps.h`, but with only the names of the steps whose results it reads.
static std::string DescribeStep(const Ability& ability, const Guid& nodeId) {
    const auto find = [&](const Guid& id) { return std::ranges::find(ability.Nodes, id, &AbilityNode::Id); };
    const auto node = find(nodeId);
    if (node == ability.Nodes.end()) return "that is missing";
    std::string inputs;
    for (const auto& id : node->InputNodes) {
        const auto input = find(id);
        inputs += inputs.empty() ? "" : ", ";
        if (input == ability.Nodes.end())
            inputs += "_";
        else
            inputs += input->AssignedValue ? input->AssignedValue->GetValue<std::string>() : input->Controller;
    }
    return node->Controller + "(" + inputs + ")";
}

const ExecutionResult& GetExecutionResult(const AbilityState& ability, const Guid& nodeId) {
    if (ability.WasExecuted) {
        const auto& ids = ability.Graph->ResultIds;
        const auto slot = std::size_t(std::ranges::find(ids, nodeId) - ids.begin());
        if (slot < ids.size() && !GetSlot(ability, slot).IsEmpty()) return GetSlot(ability, slot);
    }
    try {
        throw ExecutionException("The step " + DescribeStep(*ability.Ability, nodeId) +
                                 " has no result. It may have found no target.");
    } catch (const ExecutionException&) {
        std::throw_with_nested(ExecutionException("Can not get execution result with id " + nodeId.ToString() +
                                                  " for ability '" + ability.Ability->Name + "'."));
    }
}

} // namespace Korvane::Combat
