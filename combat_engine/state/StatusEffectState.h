#pragma once
#include "combat_engine/state/EventArgs.h"

namespace Korvane::Combat {

struct DamageModifierEffect;

/// A lasting status effect on a combatant, or the cause of one instant change. Node kinds derive their own.
class StatusEffectState : public StateBase {
public:
    virtual ~StatusEffectState() = default;

    int Duration = 0;
    int CurrentDuration = 0;     // steps taken so far
    int CompletedTurns = 0;      // steps taken in turns that have ended; only shown
    std::string_view Controller; // name of the node kind that created it; static lifetime
    std::string AssetsId;        // id of its visuals; not reset by Initialize
    CombatantState* Target = nullptr;
    CombatantState* Origin = nullptr;           // may be null
    CombatantState* DamagedCombatant = nullptr; // who took the causing hit, if not the target
    std::optional<AbilityBehaviour> Behaviour;
    bool IsRemoved = false, IsCritical = false, IsImmune = false;

    virtual bool IsActive() const { return CurrentDuration < Duration && !IsRemoved; }
    /// For how many turns it still works, as its card counts them. By default, until the target's last turn begins.
    virtual int TurnsLeft() const { return Duration - CurrentDuration; }
    bool IsBuff() const { return Behaviour == AbilityBehaviour::Buff; }
    bool IsDebuff() const { return Behaviour == AbilityBehaviour::Debuff; }

    void Initialize(std::string_view controller, CombatantState* target, CombatantState* origin, int duration,
                    std::optional<AbilityBehaviour> behaviour);
    void StepDuration() { ++CurrentDuration; }
    /// Ends the effect, marks it removed and raises the event, once. It stays in the combatant's list.
    virtual void Remove();

    // Hooks for the target's own turns and ability uses. Most effects only count turns.
    virtual void StartOwnTurn(CombatState&) { StepDuration(); }
    virtual void EndOwnTurn() {}
    virtual void AbilityExecuted(const Ability&) {}
    /// Null unless it changes the damage that its target deals or takes.
    virtual const DamageModifierEffect* AsDamageModifier() const { return nullptr; }
};

} // namespace Korvane::Combat
