/*
 * Joins the category tables into one searchable collection and implements the NodeContext members
 * that need the complete NodeKind type, which NodeInputs.h can't see because NodeKind.h includes
 * it.
 */
#include "combat_engine/abilities/nodes/NodeKind.h"

namespace Korvane::Combat {

std::array<std::span<const NodeKind>, 7> AllNodes() {
    return {FunctionNodes(), TargetingNodes(),    HealthNodes(), DamageModifierNodes(),
            StatNodes(),     StatusEffectNodes(), HybridNodes()};
}

const NodeKind* FindNodeKind(std::string_view name) {
    for (const auto kinds : AllNodes()) {
        // Categories are searched in the order of AllNodes and the first match wins. The returned
        // pointer refers to a table entry, not to the local span.
        const auto found = std::ranges::find(kinds, name, &NodeKind::Name);
        if (found != kinds.end()) return &*found;
    }
    return nullptr;
}

void NodeContext::FailToRead(std::size_t index, std::string_view type) const {
    // A non-null Source proves that the slot exists and is connected, so the index into InputSlots
    // is in range. The throw below covers an unconnected input and the case where this call
    // returns.
    if (Source(index)) GetExecutionResult(Ability, Ability.Graph->ResultIds[std::size_t(Node.InputSlots[index])]);
    throw ExecutionException("Parameter with index " + std::to_string(index) + " in " +
                             std::string(Node.Kind->InputsName) + " is not connected to a " + std::string(type) +
                             " node.");
}

void NodeContext::Initialize(StatusEffectState& effect, CombatantState& target, int duration,
                             std::optional<AbilityBehaviour> behaviour) const {
    effect.Initialize(Node.Kind->Name, &target, State.CurrentTurnOrder.CurrentCombatant, duration, behaviour);
}

} // namespace Korvane::Combat
