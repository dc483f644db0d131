#include "combat_engine/classic/CombatManager.h"
#include "combat_engine/hybrid/CombatManager.h"

namespace Korvane::Combat {

template <class Mode> CombatManagerOf<Mode>::~CombatManagerOf() = default;

template <class Mode> ICombatController& CombatManagerOf<Mode>::InitializeController(CombatState& state) {
    using Recorder = EventRecorder<CombatAction>;
    _recorder = state.Metadata.GetOrDefault<Recorder>();
    if (!_recorder) _recorder = &state.Metadata.Add(Recorder());
    _controller = CreateController(state);
    return *_controller;
}

template <class Mode> void CombatManagerOf<Mode>::Execute(CombatAction action) {
    VerifyInitialized();
    bool turnContinues;
    {
        const std::lock_guard lock(_executing);
        if (!action.MultiplayerAction) EnsureTurnInProcess();
        _recorder->StartAction();
        turnContinues = _controller->Execute(action);
        _recorder->RecordAction(std::move(action));
    }
    if (!turnContinues) _controller->EndTurn();
    OnActionCompleted(!turnContinues);
}

template <class Mode> void CombatManagerOf<Mode>::OnStatsModified(const StatsModifiedEventArgs& args) {
    _recorder->RecordModifiedStats(args);
    StatsModified(args);
    _controller->OnStatsModified(args);
}

template class CombatManagerOf<ClassicMode>;
template class CombatManagerOf<HybridMode>;

std::unique_ptr<CombatController<ClassicMode>> Classic::CombatManager::CreateController(CombatState& state) {
    return std::make_unique<CombatController<ClassicMode>>(state);
}

std::unique_ptr<CombatController<HybridMode>> Hybrid::CombatManager::CreateController(CombatState& state) {
    return _controllerFactory.Create(state, *this);
}

} // namespace Korvane::Combat
