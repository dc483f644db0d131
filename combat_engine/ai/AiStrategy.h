#pragma once
#include "combat_engine/recording/CombatRecording.h"
#include "combat_engine/state/CombatState.h"

namespace Korvane::Combat {

enum class AiBehaviour { Normal, Aggressive, Defensive };
DESCRIBE_ENUM(AiBehaviour, Normal, Aggressive, Defensive)

/// Supplies the next action of the acting side, from the AI or from player input.
template <class CombatAction> class IInputStrategy {
public:
    virtual ~IInputStrategy() = default;
    virtual CombatAction Execute(const CombatState& state) = 0;
};

/// Every action selects one ally and one enemy.
struct Targets {
    const CombatantState* AlliedTarget;
    const CombatantState* EnemyTarget;

    TargetIds GetIds() const { return {AlliedTarget->Combatant->Id, EnemyTarget->Combatant->Id}; }
};

/// AI logic shared by both modes. It is deterministic and does not modify the state.
class AiStrategy {
public:
    /// Aggressive skips buffs and Defensive skips debuffs, unless nothing else is available.
    AiBehaviour Behaviour = AiBehaviour::Normal;

protected:
    using Options = boost::container::small_vector<const Ability*, 10>;
    struct Choice {
        std::size_t Option;
        Combat::Targets Targets;
    };
    /// Picks the first useful ability, else the first debuff, else the first option. Allies and enemies are relative to
    /// `actor`. Throws an InvalidOperationException when there is no ability or no target.
    Choice Choose(const CombatState& state, const CombatantState& actor, const Options& options) const;

private:
    bool ShallHeal(const CombatantState& ally) const;
};

} // namespace Korvane::Combat
