#pragma once
#include "combat_engine/abilities/nodes/NodeOptions.h"
#include <variant>

namespace Korvane::Combat {

/// An ability graph that can't be run.
struct ExecutionException : Exception {
    using Exception::Exception;
};
/// An ability graph that does not terminate.
struct StackOverflowException : Exception {
    using Exception::Exception;
};

/// One value per combatant, stored inline for usual team sizes.
template <class T> using ValueList = InlineList<T, 10>;
using NumberList = ValueList<FixedPoint>;
using FlagList = ValueList<bool>;

/// A string with its conversions to each of the types, parsed once.
template <class... Types> class ParsedString {
public:
    explicit ParsedString(const std::string& text) : _conversions(TryConvertTo<Types>(text)...) {}

    template <class T> std::optional<T> As() const {
        if constexpr ((std::same_as<T, Types> || ...)) {
            return std::get<std::optional<T>>(_conversions);
        } else {
            static_assert(!std::is_enum_v<T>, "GraphConstant must list every enumeration that a node reads");
            return {};
        }
    }

private:
    std::tuple<std::optional<Types>...> _conversions;
};

/// A constant of an ability graph. Game data stores all of them as strings.
using GraphConstant =
    ParsedString<std::string, bool, int, FixedPoint, Guid, Target, Stat, CharacterColor, AbilityBehaviour, Exhaustion,
                 TargetConstraint, ArithmeticOperation, RelationalOperator, Scope, Measure, TargetOutput, TargetState,
                 ExtremeCondition, LogicalOperator, RandomCondition, StatusEffectBehaviour, RemoveCondition, Difference,
                 ValueCondition>;

/// The output of a node; may be empty. Constants are owned by the graph.
struct ExecutionResult {
    std::variant<std::monostate, const GraphConstant*, int, bool, CombatantList, NumberList, FlagList> Value;

    bool IsEmpty() const { return Value.index() == 0; }
    /// The value as a list of T, or null if it is not one.
    template <class T> const ValueList<T>* TryList() const {
        if constexpr (boost::mp11::mp_contains<decltype(Value), ValueList<T>>::value)
            return std::get_if<ValueList<T>>(&Value);
        else
            return nullptr;
    }
    /// Empty if it can't be converted to T. Lists and single values never convert to each other.
    template <class T> std::optional<T> TryAs() const {
        const auto convert = [](const auto& value) -> std::optional<T> {
            if constexpr (requires { value->template As<T>(); })
                return value->template As<T>();
            else
                return TryConvertTo<T>(value);
        };
        return std::visit(convert, Value);
    }
    /// A default T if empty. Throws an InvalidCastException if it can't be converted to T.
    template <class T> T As() const {
        if (IsEmpty()) return T();
        if (auto value = TryAs<T>()) return *std::move(value);
        throw InvalidCastException("The result is no " + std::string(TypeName<T>()) + ".");
    }
};

/// The result points at the constant.
inline ExecutionResult ToResult(const std::optional<GraphConstant>& constant) {
    return constant ? ExecutionResult{&*constant} : ExecutionResult{};
}

} // namespace Korvane::Combat
