#pragma once
#include "combat_engine/abilities/NodeOptions.h"
#include <variant>

namespace Korvane::Combat {

/// An ability graph that can't be run.
struct ExecutionException : Exception {
    using Exception::Exception;
};
/// One that does not come to an end.
struct StackOverflowException : Exception {
    using Exception::Exception;
};

/// One value for each fighter. Like the list of the fighters themselves it mostly needs no memory of its own.
template <class T> using ValueList = boost::container::small_vector<T, 10>;
using NumberList = ValueList<FixedPoint>;
using FlagList = ValueList<bool>;

/// A text, and everything that it can also be read as, worked out once.
template <class... Types> class ReadyText {
public:
    explicit ReadyText(const std::string& text) : _readings(TryConvertTo<Types>(text)...) {}

    template <class T> std::optional<T> As() const {
        if constexpr ((std::same_as<T, Types> || ...)) {
            return std::get<std::optional<T>>(_readings);
        } else {
            static_assert(!std::is_enum_v<T>, "GraphText must list every enumeration that a node reads");
            return {};
        }
    }

private:
    std::tuple<std::optional<Types>...> _readings;
};

/// The game data writes all constants of an ability graph as texts.
using GraphText = ReadyText<std::string, bool, int, FixedPoint, Guid, Target, Stat, CharacterColor, AbilityBehaviour,
                            Exhaustion, TargetConstraint, ArithmeticOperation, RelationalOperator, Scope, Measure,
                            TargetOutput, TargetState, ExtremeCondition, LogicalOperator, RandomCondition,
                            StatusEffectBehaviour, RemoveCondition, Difference, ValueCondition>;

/// What a node of an ability graph has found, if anything. Texts belong to the graph.
struct ExecutionResult {
    std::variant<std::monostate, const GraphText*, int, bool, CombatantList, NumberList, FlagList> Value;

    bool IsEmpty() const { return Value.index() == 0; }
    /// The list of Ts that it is, or null.
    template <class T> const ValueList<T>* TryList() const {
        if constexpr (boost::mp11::mp_contains<decltype(Value), ValueList<T>>::value)
            return std::get_if<ValueList<T>>(&Value);
        else
            return nullptr;
    }
    /// Nothing when it can't be read as a T. A list never counts as a single value, nor a single value as a list.
    template <class T> std::optional<T> TryAs() const {
        const auto convert = [](const auto& value) -> std::optional<T> {
            if constexpr (requires { value->template As<T>(); })
                return value->template As<T>();
            else
                return TryConvertTo<T>(value);
        };
        return std::visit(convert, Value);
    }
    /// A default T when there is nothing. Throws an InvalidCastException when it can't be read as a T.
    template <class T> T As() const {
        if (IsEmpty()) return T();
        if (auto value = TryAs<T>()) return *std::move(value);
        throw InvalidCastException("The result is no " + std::string(TypeName<T>()) + ".");
    }
};

} // namespace Korvane::Combat
