#pragma once
#include "combat_engine/recording/CombatRecording.h"
#include "combat_engine/state/CombatantState.h"
#include "common/numbers/Random.h"

namespace Korvane::Combat {

struct TeamState;

enum class Target {
    All,
    Self,
    SelectedEnemy,
    SelectedAlly,
    AllEnemies,
    AllAllies,
    RandomAliveEnemy,
    RandomDeadAlly,
    RandomAliveAlly
};
DESCRIBE_ENUM(Target, All, Self, SelectedEnemy, SelectedAlly, AllEnemies, AllAllies, RandomAliveEnemy, RandomDeadAlly,
              RandomAliveAlly)

/// The turn order and the selected targets. Allies and enemies are relative to the current combatant and include the
/// dead.
class TurnOrderState : public StateBase {
public:
    explicit TurnOrderState(IRandom* random) : Random(random) {}

    int Position = -1; // in Combatants
    IRandom* Random;   // the battle's
    CombatantState* CurrentCombatant = nullptr;
    TeamState* CurrentTeam = nullptr;
    CombatantList Combatants; // of the running wave, in the order of their turns
    CombatantList SelectedCombatants;

    /// Advances the position and clears the turn's cached random targets. False past the end.
    bool MoveNext();
    void Reset() { Position = -1; }

    CombatantList GetAllies() const { return GetAlliesOf(GetCurrentCombatant()); }
    CombatantList GetEnemies() const { return GetEnemiesOf(GetCurrentCombatant()); }
    CombatantList GetAlliesOf(const CombatantState& combatant) const;
    CombatantList GetEnemiesOf(const CombatantState& combatant) const;
    /// The one selected fighter of that side. Throws an InvalidOperationException when there are none or several.
    CombatantState& GetSelectedAlly() const;
    CombatantState& GetSelectedEnemy() const;
    CombatantState* GetCombatant(const Guid& id) const;
    /// The combatant `index` turns after the current one, skipping the dead and wrapping around.
    CombatantState& GetCombatantByTurnOrder(int index) const;

    /// Whether the current combatant may choose it: any ally, and a living enemy unless the constraints forbid it.
    bool IsTargetable(const CombatantState& combatant) const;
    /// Selects the targetable combatants with these ids. Without a list the selection is unchanged.
    void SelectCombatants(const std::optional<TargetIds>& ids);

    /// Random targets are rolled on each call, or with `randomPerTurn` once until the next MoveNext. Throws an
    /// InvalidOperationException when the required selection is missing, an ArgumentOutOfRangeException when a random
    /// target has no candidate.
    CombatantList GetTargets(Target target, bool randomPerTurn);

private:
    /// Throws a NullReferenceException when there is no current combatant.
    CombatantState& GetCurrentCombatant() const;
    CombatantState* GetRandom(CombatantState*& pickOfTurn, CombatantList candidates, bool randomPerTurn);

    CombatantState* _randomAliveAlly = nullptr;
    CombatantState* _randomDeadAlly = nullptr;
    CombatantState* _randomAliveEnemy = nullptr;
};

} // namespace Korvane::Combat
