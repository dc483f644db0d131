#pragma once
#include "combat_engine/abilities/AbilityController.h"
#include "combat_engine/manager/CombatManagerBase.h"
#include "combat_engine/recording/Multiplayer.h"

namespace Korvane::Combat {

/// The ability that an action makes the current combatant use.
struct AbilityUse {
    AbilityState& Ability;
    std::optional<int> Level; // defaults to the ability's own level
};

/// The wave and turn flow shared by both modes. `Mode` decides whose turn it is and interprets actions.
template <class Mode> class CombatController : public ICombatController {
public:
    using CombatAction = typename Mode::CombatAction;

    template <class... Settings>
    explicit CombatController(CombatState& state, Settings&&... settings)
        : _state(state), _mode(state, std::forward<Settings>(settings)...), _abilities(state, _mode.Operations()) {}

    bool TurnInProcess() const override { return _turnInProcess; }
    void StartWave() override;
    void ExecuteLandingAbility() override;
    void StartTurn() override;
    bool IsActionNotPossible() const override;
    void EndTurn() override;
    /// False when the action ends the turn.
    bool Execute(const CombatAction& action);
    void OnStatsModified(const StatsModifiedEventArgs& args) override { _abilities.OnStatsModified(args); }

private:
    /// Applies another player's hit to a shared enemy.
    void ApplyHit(const MultiplayerAction& hit);

    CombatState& _state;
    Mode _mode;
    AbilityController _abilities;
    bool _turnInProcess = false;
};

} // namespace Korvane::Combat
