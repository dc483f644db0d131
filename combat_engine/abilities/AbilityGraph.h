#pragma once
#include "combat_engine/abilities/ExecutionResult.h"

namespace Korvane::Combat {

struct NodeKind;

/// An ability's nodes, ready to run: their kinds found, their links turned into places, their constants converted. What
/// is wrong with them shows when they run.
struct AbilityGraph {
    static constexpr int None = -1;

    struct Node {
        const AbilityNode* Record;
        const NodeKind* Kind; // null when there is none of that name
        std::optional<GraphText> AssignedValue;
        int Result;              // where its result is kept; nodes that share an id share the place
        std::vector<int> Inputs; // the places that it reads, None where nothing is connected
        int First, Last;         // its successors, None where the run ends
    };
    struct Variable {
        Guid Id;
        std::vector<std::pair<int, std::optional<GraphText>>> Levels; // highest first
    };

    std::shared_ptr<const Model::Ability> Ability;
    std::vector<Node> Nodes; // as in the record
    std::vector<Variable> Variables;
    std::vector<Guid> ResultIds; // by place
    int Start = None;            // the first node that follows on none
};

/// What a node gave in the ability's last run. Throws an ExecutionException when it gave nothing.
const ExecutionResult& GetExecutionResult(const AbilityState& ability, const Guid& nodeId);

} // namespace Korvane::Combat
