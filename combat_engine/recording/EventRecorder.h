#pragma once
#include "combat_engine/state/CombatState.h"

namespace Korvane::Combat {

/// An action, with the stat changes that it caused and those that came before it without one.
template <class CombatAction> struct EventRecording {
    std::vector<StatsModifiedEventArgs> NonExecutionEvents, ExecutionEvents;
    CombatAction Action;

    bool IsMultiplayerRecording() const { return Action.MultiplayerAction != nullptr; }
};

/// Writes the record of a battle: the executed actions, closed one by one, and an open recording for the next.
template <class CombatAction> class EventRecorder {
public:
    using Recording = EventRecording<CombatAction>;

    const std::vector<Recording>& Recordings() const { return _closed; }
    const Recording& CurrentRecording() const { return _current; }

    void RecordModifiedStats(const StatsModifiedEventArgs& args) {
        (_actionInProcess ? _current.ExecutionEvents : _current.NonExecutionEvents).push_back(args);
    }
    /// Until `EndAction` changes belong to an action. One that fails ends without being recorded.
    void StartAction() {
        _actionInProcess = true;
        _current.ExecutionEvents.reserve(8); // few actions change more
    }
    void RecordAction(CombatAction action) {
        _current.Action = std::move(action);
        _closed.push_back(std::exchange(_current, {}));
    }
    void EndAction() { _actionInProcess = false; }

private:
    std::vector<Recording> _closed;
    Recording _current;
    bool _actionInProcess = false;
};

/// The recorder that a battle's state carries.
template <class CombatAction> const EventRecorder<CombatAction>& GetRecorder(const CombatState& state) {
    return state.Metadata.Get<EventRecorder<CombatAction>>();
}
/// The executed actions, in order.
template <class CombatAction> std::vector<CombatAction> GetActions(const CombatState& state) {
    std::vector<CombatAction> actions;
    for (const auto& recording : GetRecorder<CombatAction>(state).Recordings()) actions.push_back(recording.Action);
    return actions;
}

} // namespace Korvane::Combat
