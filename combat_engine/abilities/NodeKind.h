#pragma once
#include "combat_engine/abilities/NodeInputs.h"

namespace Korvane::Combat {

/// What can be connected to a node. For those who write abilities.
struct InputKind {
    std::string_view Name;
    std::span<const EnumNames::Entry> Choices; // of an enumeration
    std::function<bool(const ExecutionResult* source)> Accepts;
};

/// A kind of node, as the game data names it.
struct NodeKind {
    std::string_view Name;
    std::string_view InputsName;
    ExecutionResult (*Run)(NodeRun& run);
    std::vector<InputKind> (*GetInputs)();
    std::optional<ExecutionResult> (*GetSample)(); // a result of its type; nothing when the type depends on the inputs
    bool IsHybrid = false;                         // known only where fighters play cards
};

// The kinds by what they are for.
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

/// The inputs of a node, connected in the order in which their record lists them.
template <class Inputs> Inputs Connect(const NodeRun& run) {
    Inputs inputs;
    std::size_t index = 0;
    boost::mp11::mp_for_each<Members<Inputs>>([&](auto member) { (inputs.*member.pointer).Connect(run, index++); });
    return inputs;
}

template <class Inputs> std::vector<InputKind> DescribeInputs() {
    std::vector<InputKind> kinds;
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

/// Runs once and returns what it finds.
template <class Result, class Inputs, Result (*Function)(NodeRun&, const Inputs&)> struct NodeFunction<Function> {
    using InputsType = Inputs;
    static ExecutionResult Run(NodeRun& run) { return {Function(run, Connect<Inputs>(run))}; }
    static std::optional<ExecutionResult> GetSample() {
        if constexpr (std::same_as<Result, ExecutionResult>)
            return {};
        else
            return ExecutionResult{Result()};
    }
};

/// Runs for each target that lives, counting them, and finds nothing.
template <class Inputs, void (*Function)(NodeRun&, const Inputs&, CombatantState&, std::size_t)>
struct NodeFunction<Function> {
    using InputsType = Inputs;
    static std::optional<ExecutionResult> GetSample() { return ExecutionResult(); }
    static ExecutionResult Run(NodeRun& run) {
        const auto inputs = Connect<Inputs>(run);
        std::size_t index = 0;
        for (auto* target : inputs.Targets.All())
            if (target->IsAlive()) Function(run, inputs, *target, index++);
        return {};
    }
};

/// A kind whose inputs are those of its function.
template <auto Function> constexpr NodeKind Node(std::string_view name) {
    using Node = NodeFunction<Function>;
    using Inputs = Node::InputsType;
    return {name, TypeName<Inputs>(), Node::Run, DescribeInputs<Inputs>, Node::GetSample};
}

/// Puts an effect on a fighter, or renews the one of its type that the fighter has. A function `Read` takes the
/// effect's own values from the inputs.
template <class Effect, class Inputs>
void PutOn(NodeRun& run, const Inputs& in, CombatantState& target, std::size_t index) {
    const int duration = in.Duration[index];
    const AbilityBehaviour behaviour = in.Behaviour;
    auto& effect = target.GetOrCreateStatusEffect<Effect>();
    run.Initialize(effect, target, duration, behaviour);
    effect.AssetsId = in.StatusEffectAssetsId;
    Read(effect, in, index);
    target.OnEffectAction(effect);
}

/// A number for each target, dead ones included. Without targets there is no result at all.
template <class F> ExecutionResult GetForEach(const InputTargets& targets, F getNumber) {
    NumberList numbers;
    for (const CombatantState* target : targets.All()) numbers.push_back(getNumber(*target));
    return numbers.empty() ? ExecutionResult{} : ExecutionResult{numbers};
}

} // namespace Korvane::Combat
