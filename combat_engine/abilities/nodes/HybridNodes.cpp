/*
 * Adapts two Hybrid operations, charging an ultimate meter and reshuffling by level weights, to
 * the node interface. Both functions dereference context.Hybrid, which is null in other modes, so
 * these kinds may run only in Hybrid mode; HybridNode sets the flag that marks them.
 */
#include "combat_engine/abilities/nodes/NodeKind.h"
#include "combat_engine/hybrid/HybridOperations.h"

// Nodes that exist only in Hybrid mode.
namespace Korvane::Combat {

struct ModifyUltimateMeterInputs : TargetingInputs {
    InputList<int> Amount;
};
BOOST_DESCRIBE_STRUCT(ModifyUltimateMeterInputs, (TargetingInputs), (Amount))

static void ModifyUltimateMeter(NodeContext& context, const ModifyUltimateMeterInputs& in, CombatantState& target,
                                std::size_t index) {
    context.Hybrid->IncreaseUltimateCharge(target, in.Amount[index]);
}

struct ReshuffleInputs {
    Input<int> Level1Weight, Level2Weight, Level3Weight;
};
// Slots are wired in this order: slot 0 feeds Level1Weight, slot 1 Level2Weight and slot 2
// Level3Weight. Reordering the list rewires existing graphs.
BOOST_DESCRIBE_STRUCT(ReshuffleInputs, (), (Level1Weight, Level2Weight, Level3Weight))

static bool Reshuffle(NodeContext& context, const ReshuffleInputs& in) {
    context.Hybrid->Reshuffle(in.Level1Weight, in.Level2Weight, in.Level3Weight);
    // NodeFunction accepts a void function only in its per-target form, so a function that runs
    // once needs some result.
    return true;
}

template <auto Function> constexpr NodeKind HybridNode(std::string_view name) {
    auto kind = Node<Function>(name);
    kind.IsHybrid = true;
    return kind;
}

std::span<const NodeKind> HybridNodes() {
    static constexpr NodeKind kinds[] = {
        HybridNode<ModifyUltimateMeter>("ModifyUltimateMeter"),
        HybridNode<Reshuffle>("Reshuffle"),
    };
    return kinds;
}

} // namespace Korvane::Combat
