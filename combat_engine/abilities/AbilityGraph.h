#pragma once
#include "combat_engine/abilities/ExecutionResult.h"
#include "combat_engine/state/AbilityState.h"

namespace Korvane::Combat {

struct NodeKind;

/// A compiled ability: node kinds resolved, links converted to indices, constants parsed. Errors surface when it runs.
struct AbilityGraph {
    static constexpr int None = -1;
    /// Execution fails on reaching this many nodes, which stops infinite loops.
    static constexpr int MaxRecursiveCalls = 100;

    struct Node {
        const AbilityNode* Record;
        const NodeKind* Kind; // null for an unknown controller name
        std::optional<GraphConstant> AssignedValue;
        int ResultSlot;                    // nodes with the same id share a slot
        std::vector<int> InputSlots;       // None for an unconnected input
        int FirstSuccessor, LastSuccessor; // None where execution ends
    };
    struct Variable {
        Guid Id;
        std::vector<std::pair<int, std::optional<GraphConstant>>> Levels; // highest first
    };

    std::shared_ptr<const Model::Ability> Ability;
    std::vector<Node> Nodes; // in the record's order
    std::vector<Variable> Variables;
    std::vector<Guid> ResultIds; // indexed by slot
    /// The results of the constant nodes with which every execution begins. They take the first slots and are not run.
    std::vector<ExecutionResult> Constants;
    bool NeedsCards = false; // whether a node works only in Hybrid mode
    bool HasStart = false;   // whether any node has no predecessor
    int Start = None;        // the first node to run, after those constants
};

/// Compiles an ability, once for all battles. Never throws: errors in the graph are thrown when it runs.
std::shared_ptr<const AbilityGraph> PrepareAbility(std::shared_ptr<const Model::Ability> ability);

/// The result in a slot, during or after an execution.
inline const ExecutionResult& GetSlot(const AbilityState& ability, std::size_t slot) {
    const auto& constants = ability.Graph->Constants;
    return slot < constants.size() ? constants[slot] : ability.CurrentExecutionResults[slot - constants.size()];
}

/// A node's result from the ability's last execution. Throws an ExecutionException when there is none.
const ExecutionResult& GetExecutionResult(const AbilityState& ability, const Guid& nodeId);

} // namespace Korvane::Combat
