/*
 * Implements two rules for changing and repairing a selection, which the caller owns and passes by
 * reference. Set picks the slot from the target's side, and ValidateTarget deals with a slot whose
 * target has died.
 */
#include "client/combat/targets/TargetingStrategies.h"
#include "common/lists/Lists.h"

namespace Korvane::Client {
using namespace Combat;

void ManualTargetingStrategy::Set(Selection& player, Selection& npc, CombatantState& target) const {
    (target.IsPlayer() ? player : npc) = &target;
}

void ManualTargetingStrategy::ValidateTarget(Selection& target, const CombatantList& validTargets) const {
    if (!target || target->IsDead() || std::ranges::count(validTargets, target) == 0)
        target = FindOrNull(validTargets, &CombatantState::IsAlive);
}

void AutoTargetingStrategy::Set(Selection& player, Selection& npc, CombatantState& target) const {
    auto& selection = target.IsPlayer() ? player : npc;
    // Choosing A and then A again leaves null, while A and then B leaves B.
    selection = selection == &target ? nullptr : &target;
}

void AutoTargetingStrategy::ValidateTarget(Selection& target, const CombatantList&) const {
    if (target && target->IsDead()) target = nullptr;
}

} // namespace Korvane::Client
