#pragma once
#include "combat_engine/abilities/AbilityGraph.h"
#include "combat_engine/state/CombatState.h"
#include "common/lists/Lists.h"

namespace Korvane::Combat {

struct IHybridOperations;

/// A node of the current combatant's current ability while it runs.
struct NodeRun {
    CombatState& State;
    IHybridOperations* Hybrid; // null in other modes
    AbilityState& Ability;
    const AbilityGraph::Node& Node;
    bool ConditionHolds = true; // else the run goes on with the last successor

    CombatantState& Origin() const { return *State.CurrentTurnOrder.CurrentCombatant; }
    /// The result that feeds an input, null when nothing is connected. It may be empty.
    const ExecutionResult* Source(std::size_t index) const;
    [[noreturn]] void FailToRead(std::size_t index, std::string_view type) const;
    /// Makes the node the cause of an effect.
    void Initialize(StatusEffectState& effect, CombatantState& target, int duration = 1,
                    std::optional<AbilityBehaviour> behaviour = {}) const;
};

/// One input of a node. It is read when its value is used, so what a node does not use may be missing or wrong.
template <class T> class Input {
public:
    using Type = T;

    /// Reading it throws an ExecutionException when no T is connected.
    Input() = default;
    /// The value counts when no T is connected. What is connected but has found nothing reads as a default T.
    Input(T otherwise) : _otherwise(std::move(otherwise)) {}

    operator T() const {
        if (_source)
            if (auto value = _source->TryAs<T>()) return *std::move(value);
        if (!_otherwise) _run->FailToRead(_index, TypeName<T>());
        return _source && _source->IsEmpty() ? T() : *_otherwise;
    }

    /// Whether a node with such a result can be connected, or, for null, none at all.
    bool Accepts(const ExecutionResult* source) const {
        return source ? source->TryAs<T>().has_value() : _otherwise.has_value();
    }

    void Connect(const NodeRun& run, std::size_t index) {
        _run = &run;
        _index = index;
        _source = run.Source(index);
    }

protected:
    template <class U> const ValueList<U>* TryList() const { return _source ? _source->TryList<U>() : nullptr; }

    const NodeRun* _run = nullptr;

private:
    const ExecutionResult* _source = nullptr;
    std::size_t _index = 0;
    std::optional<T> _otherwise;
};

/// An input with a value for each fighter, or one for all of them.
template <class T> class InputList : public Input<T> {
public:
    using Input<T>::Input;

    bool IsList() const { return this->template TryList<T>(); }
    /// The last value stands for those behind it.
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

/// An input for fighters that another node has found, or a choice among those of the wave.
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

/// The inputs of a node that works on fighters begin with these.
struct TargetingInputs {
    InputTargets Targets;
};
BOOST_DESCRIBE_STRUCT(TargetingInputs, (), (Targets))

} // namespace Korvane::Combat
