#pragma once
#include "combat_engine/state/CombatState.h"

namespace Korvane::Combat {

/// An action, the stat changes it caused, and those that happened before it outside any action.
template <class CombatAction> struct EventRecording {
    std::vector<StatsModifiedEventArgs> NonExecutionEvents, ExecutionEvents;
    CombatAction Action;

    bool IsMultiplayerRecording() const { return Action.MultiplayerAction != nullptr; }
};

/// Records a battle: one completed recording per executed action, plus the current one.
template <class CombatAction> class EventRecorder {
public:
    using Recording = EventRecording<CombatAction>;

    const std::vector<Recording>& Recordings() const { return _completed; }
    const Recording& CurrentRecording() const { return _current; }

    void RecordModifiedStats(const StatsModifiedEventArgs& args) {
        auto& events = _actionInProcess ? _current.ExecutionEvents : _current.NonExecutionEvents;
        if (events.empty()) events.reserve(4); // few actions change more
        events.push_back(args);
    }
    /// Stat changes belong to the action until `EndAction`. A failed action is not recorded.
    void StartAction() { _actionInProcess = true; }
    void RecordAction(CombatAction action) {
        _current.Action = std::move(action);
        _completed.reserve(64); // most battles are shorter
        _completed.push_back(std::exchange(_current, {}));
    }
    void EndAction() { _actionInProcess = false; }

private:
    std::vector<Recording> _completed;
    Recording _current;
    bool _actionInProcess = false;
};

/// The recorder stored in the state's metadata.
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
