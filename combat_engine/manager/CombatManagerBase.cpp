#include "combat_engine/manager/CombatManagerBase.h"
#include "combat_engine/creation/CombatStateFactory.h"
#include "common/checks/Checks.h"

namespace Korvane::Combat {

template <class F> static void ForEachCombatant(CombatState& state, F f) {
    std::ranges::for_each(state.Players.Combatants, f);
    for (auto& wave : state.Dungeon.AllWaves) std::ranges::for_each(wave.Npcs.Combatants, f);
}

CombatManagerBase::~CombatManagerBase() {
    if (!_state || _state->Manager != this) return; // another one may have taken over
    _state->Manager = nullptr;
    ForEachCombatant(*_state, [](CombatantState& combatant) {
        combatant.SetStatusEffectAction({});
        combatant.CurrentStats.SetStatsModifiedAction({});
    });
}

std::shared_ptr<CombatState> CombatManagerBase::Initialize(const CombatContext& context) {
    auto state = _stateFactory.Create(context);
    Initialize(state);
    return state;
}

Task<std::shared_ptr<CombatState>> CombatManagerBase::InitializeAsync(const CombatContext& context) {
    return RunOnWorker([this, context] { return Initialize(context); });
}

void CombatManagerBase::Initialize(std::shared_ptr<CombatState> state) {
    {
        const std::lock_guard lock(_initializing);
        VerifyNotNull(state, "state");
        if (_controller) throw InvalidOperationException("Combat can only be initialized once.");
        auto& controller = InitializeController(*state); // may throw, so before anything refers to this manager
        state->Manager = this;
        ForEachCombatant(*state, [this](CombatantState& combatant) {
            combatant.SetStatusEffectAction([this](const auto& args) { StatusEffectModified(args); });
            combatant.CurrentStats.SetStatsModifiedAction([this](const auto& args) { OnStatsModified(args); });
        });
        _state = std::move(state);
        _controller = &controller;
    }
    StateInitialized({*_state});
}

void CombatManagerBase::VerifyInitialized() const {
    if (!_controller) throw InvalidOperationException("Can not execute actions before combat is initialized.");
}

void CombatManagerBase::StartWave() {
    VerifyInitialized();
    {
        const std::lock_guard lock(_startingWave);
        _controller->StartWave();
    }
    WaveStarted({*_state});
    _controller->ExecuteLandingAbility();
}

void CombatManagerBase::StartTurn() {
    VerifyInitialized();
    if (!_state->Dungeon.WaveInProcess()) StartWave();
    {
        const std::lock_guard lock(_startingTurn);
        _controller->StartTurn();
    }
    TurnStarted({*_state});
    if (!_controller->IsActionNotPossible()) return;
    _controller->EndTurn();
    OnActionCompleted(true);
}

void CombatManagerBase::EnsureTurnInProcess() {
    VerifyInitialized();
    // Another player's hit may have completed the wave during this turn.
    if (_controller->TurnInProcess() && !_state->Dungeon.WaveInProcess()) _controller->EndTurn();
    while (!_controller->TurnInProcess() && !_state->IsCompleted()) StartTurn();
}

void CombatManagerBase::OnActionCompleted(bool turnCompleted) {
    const CombatEventArgs args{*_state};
    const auto* wave = _state->Dungeon.CurrentWave();
    if (_state->Players.AllDead())
        PlayerTeamDead(args);
    else if (_state->Dungeon.IsCompleted())
        CombatCompleted(args);
    else if (wave && wave->IsCompleted())
        WaveCompleted(args);
    else if (turnCompleted)
        TurnCompleted(args);
}

} // namespace Korvane::Combat
