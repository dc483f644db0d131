/*
 * Compares the remembered slots with the new turn order and turns the difference into commands.
 * Each step updates the slots as it emits, so later steps see the gaps left by earlier ones. The
 * stored pointers are dereferenced at the next call and must stay valid until then or until Clear.
 */
#include "client/combat/hud/turn_order/TurnOrderMovementController.h"
#include "combat_engine/manager/CombatManagerBase.h"

namespace Korvane::Client {

TurnOrderMovementController::TurnOrderMovementController(Combat::CombatManagerBase& combatManager, int numSlots)
    : _combatants(numSlots), _waveStarted(combatManager.WaveStarted.Subscribe([this](auto&) { Clear(); })) {}

void TurnOrderMovementController::Clear() { std::ranges::fill(_combatants, nullptr); }

TurnOrderMovementCommands TurnOrderMovementController::ResolveChanges(const Combat::TurnOrderState& turnOrder) {
    using enum TurnOrderMovementCommandType;
    const int numSlots = int(_combatants.size());
    const auto next = [&](int slot) { return &turnOrder.GetCombatantByTurnOrder(slot); };
    const auto vacate = [this](int slot) { return std::exchange(_combatants[slot], nullptr); };
    TurnOrderMovementCommands commands;

    for (int slot = 0; slot < numSlots; ++slot)
        if (_combatants[slot] && _combatants[slot]->IsDead()) commands.push_back({Die, vacate(slot), slot});
    // A combatant that died in slot 0 is already gone here, so it gets no second command.
    if (_combatants[0] && _combatants[0] != next(0)) commands.push_back({Exit, vacate(0), 0});
    // From A B C D to B C D E, A has left slot 0, so B moves 1 to 0, C 2 to 1 and D 3 to 2, and E
    // then enters slot 3. lastTarget keeps a face from passing one that moved before it.
    for (int from = 1, lastTarget = 0; from < numSlots; ++from)
        for (int to = from - 1; _combatants[from] && to >= lastTarget; --to)
            if (!_combatants[to] && next(to) == _combatants[from]) {
                _combatants[to] = vacate(from);
                commands.push_back({Move, _combatants[to], from, to});
                lastTarget = to;
            }
    for (int slot = 0; slot < numSlots; ++slot)
        if (!_combatants[slot]) commands.push_back({Enter, _combatants[slot] = next(slot), slot});
    return commands;
}

} // namespace Korvane::Client
