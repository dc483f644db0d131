#pragma once
#include "combat_engine/state/CombatState.h"

namespace Korvane::Combat {

/// Records a battle: the executed actions, and the stat changes during and between them.
template <class CombatAction> class EventRecorder {
public:
    using Events = std::span<const StatsModifiedEventArgs>;

    EventRecorder() { _actions.reserve(UsualLength); }

    /// In the order of their execution. A failed action is not recorded.
    const std::vector<CombatAction>& Actions() const { return _actions; }
    /// The changes that an action caused, after those since the start of a failed action before it. The index after the
    /// last action gives what isn't part of a recorded action yet.
    Events ExecutionEvents(std::size_t action) const { return _executionEvents.Of(action); }
    /// The changes before an action, outside any action.
    Events NonExecutionEvents(std::size_t action) const { return _nonExecutionEvents.Of(action); }

    void RecordModifiedStats(const StatsModifiedEventArgs& args) {
        (_actionInProcess ? _executionEvents : _nonExecutionEvents).All.push_back(args);
    }
    /// Stat changes belong to the action until the next one is recorded, also when this one fails.
    void StartAction() { _actionInProcess = true; }
    void RecordAction(CombatAction action) {
        _actionInProcess = false;
        _actions.push_back(std::move(action));
        for (auto* events : {&_executionEvents, &_nonExecutionEvents}) events->Ends.push_back(events->All.size());
    }

private:
    static constexpr std::size_t UsualLength = 64; // few battles have more actions

    /// All events in one block, and where those of each action end.
    struct EventList {
        EventList() {
            All.reserve(2 * UsualLength);
            Ends.reserve(UsualLength);
        }
        std::vector<StatsModifiedEventArgs> All;
        std::vector<std::size_t> Ends;

        Events Of(std::size_t action) const {
            const auto begin = action == 0 ? 0 : Ends.at(action - 1);
            return Events(All).subspan(begin, (action < Ends.size() ? Ends[action] : All.size()) - begin);
        }
    };

    std::vector<CombatAction> _actions;
    EventList _executionEvents, _nonExecutionEvents;
    bool _actionInProcess = false;
};

/// The recorder stored in the state's metadata.
template <class CombatAction> const EventRecorder<CombatAction>& GetRecorder(const CombatState& state) {
    return state.Metadata.Get<EventRecorder<CombatAction>>();
}
/// The executed actions, in order.
template <class CombatAction> std::vector<CombatAction> GetActions(const CombatState& state) {
    return GetRecorder<CombatAction>(state).Actions();
}

} // namespace Korvane::Combat
