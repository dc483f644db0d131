#pragma once
#include "combat_engine/state/CombatState.h"

namespace Korvane::Combat {

enum class AiBehaviour { Normal, Aggressive, Defensive };
DESCRIBE_ENUM(AiBehaviour, Normal, Aggressive, Defensive)

/// Gives the next action of the side that acts: the computer's, or a person's.
template <class CombatAction> class IInputStrategy {
public:
    virtual ~IInputStrategy() = default;
    virtual CombatAction Execute(const CombatState& state) = 0;
};

/// The pair that each action names, whatever it does.
struct Targets {
    const CombatantState* AlliedTarget;
    const CombatantState* EnemyTarget;

    std::vector<Guid> GetIds() const { return {AlliedTarget->Combatant->Id, EnemyTarget->Combatant->Id}; }
};

/// How the computer chooses, in every mode. It only reads the state and leaves nothing to chance.
class AiStrategy {
public:
    /// Aggressive leaves out what helps its side, Defensive what hurts the other, unless there is nothing else.
    AiBehaviour Behaviour = AiBehaviour::Normal;

protected:
    struct Choice {
        std::size_t Option;
        Combat::Targets Targets;
    };
    /// The first ability that is of use, else a debuff, else the first of all. The viewer says who is friend and who
    /// is foe. Throws an InvalidOperationException when there is no ability or nobody left to fight.
    Choice Choose(const CombatState& state, const CombatantState& viewer,
                  const std::vector<const Ability*>& options) const;

private:
    bool ShallHeal(const CombatantState& ally) const;
};

} // namespace Korvane::Combat
