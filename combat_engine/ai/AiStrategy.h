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
    struct Option {
        const Ability* Use;
        const CombatantState* Owner;
    };
    struct Choice {
        std::size_t Option;
        Combat::Targets Targets;
    };
    /// The first option that is of use, else a debuff, else the first. Throws an InvalidOperationException when there
    /// is no option or nobody left to fight.
    Choice Choose(const CombatState& state, const std::vector<Option>& options) const;

private:
    std::optional<Targets> TryOption(const CombatState& state, const Option& option) const;
};

/// Whom an ability should help and whom it should hurt. Sides are seen by the current combatant, by the owner only when
/// there is none.
Targets SelectTargets(const CombatState& state, const Ability& ability, const CombatantState& owner);

} // namespace Korvane::Combat
