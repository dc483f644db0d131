#include "combat_engine/abilities/nodes/NodeKind.h"

// Nodes that compute values without changing combatants. Lists are combined element-wise, so a node can supply one
// value per target of a later node.
namespace Korvane::Combat {

struct AssignedVariableInputs {};
BOOST_DESCRIBE_STRUCT(AssignedVariableInputs, (), ())

static ExecutionResult GetAssignedVariable(NodeContext& context, const AssignedVariableInputs&) {
    if (!context.Node.Record->AssignedValue) throw NullReferenceException("The node has no AssignedValue.");
    return ToResult(context.Node.AssignedValue);
}

struct ExternalVariableInputs {
    Input<Guid> ExternalId;
};
BOOST_DESCRIBE_STRUCT(ExternalVariableInputs, (), (ExternalId))

static ExecutionResult GetExternalVariable(NodeContext& context, const ExternalVariableInputs& in) {
    const Guid id = in.ExternalId;
    const auto& variables = context.Ability.Graph->Variables;
    const auto variable = std::ranges::find(variables, id, &AbilityGraph::Variable::Id);
    if (variable != variables.end())
        for (const auto& [level, text] : variable->Levels)
            if (level <= context.Ability.Level) return ToResult(text);
    throw InvalidOperationException("There is no variable " + id.ToString() + " for level " +
                                    std::to_string(context.Ability.Level) + ".");
}

struct ArithmeticOperationInputs {
    InputList<FixedPoint> Value1, Value2;
    Input<ArithmeticOperation> Operation;
};
BOOST_DESCRIBE_STRUCT(ArithmeticOperationInputs, (), (Value1, Value2, Operation))

static NumberList Calculate(NodeContext&, const ArithmeticOperationInputs& in) {
    static constexpr FixedPoint (*operations[])(FixedPoint, FixedPoint) = {
        [](auto a, auto b) { return a * b; },
        [](auto a, auto b) { return a / b; },
        [](auto a, auto b) { return a + b; },
        [](auto a, auto b) { return a - b; },
    };
    return ZipTail<NumberList>(in.Value1.All(), in.Value2.All(), operations[int(ArithmeticOperation(in.Operation))]);
}

struct ConditionInputs {
    InputList<FixedPoint> Value1, Value2;
    Input<RelationalOperator> Operation;
    Input<Scope> Scope;
};
BOOST_DESCRIBE_STRUCT(ConditionInputs, (), (Value1, Value2, Operation, Scope))

static FlagList Compare(NodeContext& context, const ConditionInputs& in) {
    static constexpr bool (*relations[])(FixedPoint, FixedPoint) = {
        [](auto a, auto b) { return a == b; }, [](auto a, auto b) { return a != b; },
        [](auto a, auto b) { return a > b; },  [](auto a, auto b) { return a >= b; },
        [](auto a, auto b) { return a < b; },  [](auto a, auto b) { return a <= b; },
    };
    const auto holds =
        ZipTail<FlagList>(in.Value1.All(), in.Value2.All(), relations[int(RelationalOperator(in.Operation))]);
    context.ConditionHolds = in.Scope == Scope::Any ? std::ranges::any_of(holds, std::identity())
                                                    : std::ranges::all_of(holds, std::identity());
    return holds;
}

struct MeasuresInputs {
    InputList<FixedPoint> Values;
    Input<Measure> Measure;
};
BOOST_DESCRIBE_STRUCT(MeasuresInputs, (), (Values, Measure))

static NumberList GetMeasure(NodeContext&, const MeasuresInputs& in) {
    static constexpr FixedPoint (*measures[])(std::span<const FixedPoint>) = {
        Average,
        Median,
        Mode,
        Sum,
        [](auto values) { return std::ranges::max(values); },
        [](auto values) { return std::ranges::min(values); },
        [](auto values) { return std::ranges::max(values) - std::ranges::min(values); },
    };
    const auto values = in.Values.All();
    const Measure measure = in.Measure;
    if (values.empty() && measure != Measure::Sum) throw InvalidOperationException("There are no values to measure.");
    return {measures[int(measure)](values)};
}

struct RandomValueInputs {
    InputList<FixedPoint> MinValue, MaxValue;
};
BOOST_DESCRIBE_STRUCT(RandomValueInputs, (), (MinValue, MaxValue))

static NumberList GetRandomValue(NodeContext& context, const RandomValueInputs& in) {
    return ZipTail<NumberList>(in.MinValue.All(), in.MaxValue.All(),
                               [&](FixedPoint min, FixedPoint max) { return context.State.Random->Next(min, max); });
}

std::span<const NodeKind> FunctionNodes() {
    static constexpr NodeKind kinds[] = {
        Node<GetAssignedVariable>("AssignedVariable"),
        Node<GetExternalVariable>("ExternalVariable"),
        Node<Calculate>("ArithmeticOperation"),
        Node<Compare>("Condition"),
        Node<GetMeasure>("Measures"),
        Node<GetRandomValue>("RandomValue"),
    };
    return kinds;
}

} // namespace Korvane::Combat
