#pragma once
#include "combat_engine/manager/CombatManagerBase.h"
#include "combat_engine/recording/EventRecorder.h"

namespace Korvane::Combat {

template <class Mode> class CombatController;

/// Runs a battle by the rules of a mode and records it.
template <class Mode> class CombatManagerOf : public CombatManagerBase {
public:
    using CombatAction = typename Mode::CombatAction;

    using CombatManagerBase::CombatManagerBase;
    ~CombatManagerOf() override;

    /// Starts a turn if needed, executes the action and ends the turn if it is complete. An invalid action throws and
    /// is not recorded.
    void Execute(CombatAction action);

protected:
    virtual std::unique_ptr<CombatController<Mode>> CreateController(CombatState& state) = 0;

private:
    ICombatController& InitializeController(CombatState& state) final;
    void OnStatsModified(const StatsModifiedEventArgs& args) final;

    std::mutex _executing;
    std::unique_ptr<CombatController<Mode>> _controller;
    EventRecorder<CombatAction>* _recorder = nullptr; // owned by the state
};

} // namespace Korvane::Combat
