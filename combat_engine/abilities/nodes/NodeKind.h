#pragma once
#include "combat_engine/abilities/nodes/NodeInputs.h"

namespace Korvane::Combat {

/// Describes a node input, for validating authored abilities.
struct InputDescriptor {
    std::string_view Name;
    std::span<const EnumNames::Entry> Choices; // of an enumeration
    std::function<bool(const ExecutionResult* source)> Accepts;
};

/// A kind of node, as the game data names it.
struct NodeKind {
    std::string_view Name;
    std::string_view InputsName;
    ExecutionResult (*Run)(NodeContext& context);
    std::vector<InputDescriptor> (*GetInputs)();
    /// A sample of the result type; empty if the type depends on the inputs.
    std::optional<ExecutionResult> (*GetSampleResult)();
    bool IsHybrid = false; // available only in Hybrid mode
};

// The node kinds by category.
std::span<const NodeKind> FunctionNodes();
std::span<const NodeKind> TargetingNodes();
std::span<const NodeKind> HealthNodes();
std::span<const NodeKind> DamageModifierNodes();
std::span<const NodeKind> StatNodes();
std::span<const NodeKind> StatusEffectNodes();
std::span<const NodeKind> HybridNodes();
std::array<std::span<const NodeKind>, 7> AllNodes();

/// Null when there is none.
const NodeKind* FindNodeKind(std::string_view name);

/// Connects a node's inputs in the order of the struct's described members.
template <class Inputs> Inputs Connect(const NodeContext& context) {
    Inputs inputs;
    std::size_t index = 0;
    boost::mp11::mp_for_each<Members<Inputs>>([&](auto member) { (inputs.*member.pointer).Connect(context, index++); });
    return inputs;
}

template <class Inputs> std::vector<InputDescriptor> DescribeInputs() {
    std::vector<InputDescriptor> kinds;
    boost::mp11::mp_for_each<Members<Inputs>>([&](auto member) {
        const auto input = Inputs().*member.pointer;
        using T = decltype(input)::Type;
        auto& kind = kinds.emplace_back(member.name);
        if constexpr (DescribedEnum<T>) kind.Choices = NamesOf<T>().entries();
        kind.Accepts = [input](const ExecutionResult* source) { return input.Accepts(source); };
    });
    return kinds;
}

template <auto Function> struct NodeFunction;

/// A node function that runs once and returns a result.
template <class Result, class Inputs, Result (*Function)(NodeContext&, const Inputs&)> struct NodeFunction<Function> {
    using InputsType = Inputs;
    static ExecutionResult Run(NodeContext& context) { return {Function(context, Connect<Inputs>(context))}; }
    static std::optional<ExecutionResult> GetSampleResult() {
        if constexpr (std::same_as<Result, ExecutionResult>)
            return {};
        else
            return ExecutionResult{Result()};
    }
};

/// A node function that runs for each living target, with its index, and has no result.
template <class Inputs, void (*Function)(NodeContext&, const Inputs&, CombatantState&, std::size_t)>
struct NodeFunction<Function> {
    using InputsType = Inputs;
    static std::optional<ExecutionResult> GetSampleResult() { return ExecutionResult(); }
    static ExecutionResult Run(NodeContext& context) {
        const auto inputs = Connect<Inputs>(context);
        std::size_t index = 0;
        for (auto* target : inputs.Targets.All())
            if (target->IsAlive()) Function(context, inputs, *target, index++);
        return {};
    }
};

/// Creates a node kind from a function; the inputs are deduced from its signature.
template <auto Function> constexpr NodeKind Node(std::string_view name) {
    using Node = NodeFunction<Function>;
    using Inputs = Node::InputsType;
    return {name, TypeName<Inputs>(), Node::Run, DescribeInputs<Inputs>, Node::GetSampleResult};
}

/// Applies a status effect, or refreshes the target's existing one of that type. An overload of `ReadInputs` sets the
/// effect-specific fields.
template <class Effect, class Inputs>
void ApplyStatusEffect(NodeContext& context, const Inputs& in, CombatantState& target, std::size_t index) {
    const int duration = in.Duration[index];
    const AbilityBehaviour behaviour = in.Behaviour;
    auto& effect = target.GetOrCreateStatusEffect<Effect>();
    context.Initialize(effect, target, duration, behaviour);
    effect.AssetsId = in.StatusEffectAssetsId;
    ReadInputs(effect, in, index);
    target.OnEffectAction(effect);
}

/// A number for each target, dead ones included. Without targets there is no result at all.
template <class F> ExecutionResult GetForEach(const InputTargets& targets, F getNumber) {
    NumberList numbers;
    for (const CombatantState* target : targets.All()) numbers.push_back(getNumber(*target));
    return numbers.empty() ? ExecutionResult{} : ExecutionResult{numbers};
}

} // namespace Korvane::Combat
