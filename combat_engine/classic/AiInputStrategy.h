#pragma once
#include "combat_engine/ai/AiStrategy.h"
#include "combat_engine/classic/CombatAction.h"

namespace Korvane::Combat::Classic {

using IInputStrategy = Combat::IInputStrategy<CombatAction>;

/// Picks the current combatant's last useful ability.
class AiInputStrategy : public IInputStrategy, public AiStrategy {
public:
    /// Throws an InvalidOperationException when no ability is offered.
    CombatAction Execute(const CombatState& state) override;
};

} // namespace Korvane::Combat::Classic
