#pragma once
#include "combat_engine/state/EventArgs.h"

namespace Korvane::Combat {

/// What an ability does to a fighter: a lasting mark on it, or the cause of one change. The node kinds derive theirs.
class StatusEffectState : public StateBase {
public:
    virtual ~StatusEffectState() = default;

    int Duration = 0;
    int CurrentDuration = 0;     // steps taken so far
    std::string_view Controller; // the node kind that made it: a name that lives as long as the program
    std::string AssetsId;        // how it is shown; stays when it is initialised again
    CombatantState* Target = nullptr;
    CombatantState* Origin = nullptr; // may be null
    CombatantState* Struck = nullptr; // whom the hit behind it has met, where that is not the target
    std::optional<AbilityBehaviour> Behaviour;
    bool IsRemoved = false, IsCritical = false, IsImmune = false;

    virtual bool IsActive() const { return CurrentDuration < Duration && !IsRemoved; }
    bool IsBuff() const { return Behaviour == AbilityBehaviour::Buff; }
    bool IsDebuff() const { return Behaviour == AbilityBehaviour::Debuff; }

    void Initialize(std::string_view controller, CombatantState* target, CombatantState* origin, int duration,
                    std::optional<AbilityBehaviour> behaviour);
    void StepDuration() { ++CurrentDuration; }
    /// Ends what it does to the fighter, marks it removed and reports that, once. It stays in the fighter's list.
    virtual void Remove();

    // What it does in the fighter's own turns and when the fighter has used an ability. Most effects only count turns.
    virtual void StartOwnTurn(CombatState&) { StepDuration(); }
    virtual void EndOwnTurn() {}
    virtual void AbilityExecuted(const Ability&) {}
};

} // namespace Korvane::Combat
