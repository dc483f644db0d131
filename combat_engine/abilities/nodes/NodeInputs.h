#pragma once
#include "combat_engine/abilities/AbilityGraph.h"
#include "combat_engine/state/CombatState.h"
#include "common/lists/Lists.h"

namespace Korvane::Combat {

struct IHybridOperations;

/// The execution context of one node of the current combatant's ability.
struct NodeContext {
    CombatState& State;
    IHybridOperations* Hybrid; // null in other modes
    AbilityState& Ability;
    const AbilityGraph::Node& Node;
    bool ConditionHolds = true; // if false, execution continues with the last successor

    CombatantState& Origin() const { return *State.CurrentTurnOrder.CurrentCombatant; }
    /// The result that feeds an input, null when nothing is connected. It may be empty.
    const ExecutionResult* Source(std::size_t index) const {
        const int slot = index < Node.InputSlots.size() ? Node.InputSlots[index] : AbilityGraph::None;
        return slot == AbilityGraph::None ? nullptr : &GetSlot(Ability, std::size_t(slot));
    }
    [[noreturn]] void FailToRead(std::size_t index, std::string_view type) const;
    /// Initializes an effect with this node as its controller and the current combatant as its origin.
    void Initialize(StatusEffectState& effect, CombatantState& target, int duration = 1,
                    std::optional<AbilityBehaviour> behaviour = {}) const;
};

/// A node input. It is evaluated lazily, so an unused input may be missing or invalid.
template <class T> class Input {
public:
    using Type = T;

    /// Reading it throws an ExecutionException when no T is connected.
    Input() = default;
    /// The fallback is used when no T is connected. A connected node with an empty result reads as a default T.
    Input(T fallback) : _fallback(std::move(fallback)) {}

    operator T() const {
        if (_source)
            if (auto value = _source->TryAs<T>()) return *std::move(value);
        if (!_fallback) _run->FailToRead(_index, TypeName<T>());
        return _source && _source->IsEmpty() ? T() : *_fallback;
    }

    /// Whether `source` is a valid value for this input; for null, whether the input is optional.
    bool Accepts(const ExecutionResult* source) const {
        return source ? source->TryAs<T>().has_value() : _fallback.has_value();
    }

    void Connect(const NodeContext& context, std::size_t index) {
        _run = &context;
        _index = index;
        _source = context.Source(index);
    }

protected:
    template <class U> const ValueList<U>* TryList() const { return _source ? _source->TryList<U>() : nullptr; }

    const NodeContext* _run = nullptr;

private:
    const ExecutionResult* _source = nullptr;
    std::size_t _index = 0;
    std::optional<T> _fallback;
};

/// An input with one value per target, or a single value for all.
template <class T> class InputList : public Input<T> {
public:
    using Input<T>::Input;

    bool IsList() const { return this->template TryList<T>(); }
    /// Indices past the end return the last value.
    T operator[](std::size_t index) const {
        const auto* list = this->template TryList<T>();
        return list ? ElementAtOrLast(*list, index) : T(*this);
    }
    ValueList<T> All() const {
        const auto* list = this->template TryList<T>();
        return list ? *list : ValueList<T>{T(*this)};
    }
    bool Accepts(const ExecutionResult* source) const {
        return Input<T>::Accepts(source) || (source && source->TryList<T>());
    }
};

/// An input of combatants: a list from another node, or a `Target` selector.
class InputTargets : public Input<Target> {
public:
    CombatantList All() const {
        const auto* list = TryList<CombatantState*>();
        return list ? *list : _run->State.CurrentTurnOrder.GetTargets(*this, true);
    }
    bool Accepts(const ExecutionResult* source) const {
        return Input::Accepts(source) || (source && source->TryList<CombatantState*>());
    }
};

/// Base of the inputs of nodes that act on targets.
struct TargetingInputs {
    InputTargets Targets;
};
BOOST_DESCRIBE_STRUCT(TargetingInputs, (), (Targets))

} // namespace Korvane::Combat
