#pragma once
#include "combat_engine/ai/AiStrategy.h"
#include "combat_engine/hybrid/CombatAction.h"

namespace Korvane::Combat::Hybrid {

using CardList = boost::container::small_vector<const Card*, 10>;

using IInputStrategy = Combat::IInputStrategy<CombatAction>;

/// Plays for the current team: special cards first, then those of the highest level. With no card to play it ends the
/// turn.
class AiInputStrategy : public IInputStrategy, public AiStrategy {
public:
    CombatAction Execute(const CombatState& state) override;
};

/// The cards of the current team that can be played, the best first.
CardList GetPrioritizedCards(const CombatState& state);

} // namespace Korvane::Combat::Hybrid
