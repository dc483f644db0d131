#pragma once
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

/// Who acts, and whom that side has chosen. Allies and enemies are always those of the current combatant, dead ones
/// included.
class TurnOrderState : public StateBase {
public:
    explicit TurnOrderState(IRandom* random) : Random(random) {}

    int Position = -1; // in Combatants
    IRandom* Random;   // the battle's
    CombatantState* CurrentCombatant = nullptr;
    TeamState* CurrentTeam = nullptr;
    CombatantList Combatants; // of the running wave, in the order of their turns
    CombatantList SelectedCombatants;

    /// Goes on to the next place and forgets the random picks of the turn. False behind the last one.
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
    /// The fighter so many places after the current one, counting the living and wrapping around.
    CombatantState& GetCombatantByTurnOrder(int index) const;

    /// All allies, and the enemies who may be chosen.
    CombatantList GetTargetable() const;
    /// Selects those of the targetable fighters whose ids are named. No list leaves the selection as it is.
    void SelectCombatants(const std::optional<std::vector<Guid>>& ids);

    /// Random choices draw once each time, or with `randomPerTurn` once until the next MoveNext. Throws an
    /// InvalidOperationException when nobody is selected as asked, an ArgumentOutOfRangeException when a random choice
    /// has no candidate.
    CombatantList GetTargets(Target target, bool randomPerTurn);

private:
    /// Throws a NullReferenceException while nobody is current.
    CombatantState& GetCurrentCombatant() const;
    CombatantState* GetRandom(CombatantState*& pickOfTurn, CombatantList candidates, bool randomPerTurn);

    CombatantState* _randomAliveAlly = nullptr;
    CombatantState* _randomDeadAlly = nullptr;
    CombatantState* _randomAliveEnemy = nullptr;
};

} // namespace Korvane::Combat
