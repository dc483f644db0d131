#include "combat_engine/state/CombatState.h"
#include "common/errors/Errors.h"
#include "model/map/Dungeon.h"

namespace Korvane::Combat {

bool DungeonState::IsCompleted() const {
    if (AllWaves.empty()) throw InvalidOperationException("The dungeon has no waves.");
    return AllWaves.back().IsCompleted();
}

CombatState::CombatState(DungeonState dungeon, TeamState players, std::unique_ptr<IRandom> random)
    : Dungeon(std::move(dungeon)), Players(std::move(players)), Random(std::move(random)),
      CurrentTurnOrder(Random.get()) {}

static auto HasId(const Guid& id) {
    return [&](const CombatantState& combatant) { return combatant.Combatant->Id == id; };
}

CombatantState& CombatState::GetCombatant(const Guid& id) {
    const auto player = std::ranges::find_if(Players.Combatants, HasId(id));
    return player != Players.Combatants.end() ? *player : GetNpc(id);
}

CombatantState& CombatState::GetNpc(const Guid& id) {
    CombatantState* found = nullptr;
    for (auto& wave : Dungeon.AllWaves)
        for (auto& npc : wave.Npcs.Combatants | std::views::filter(HasId(id)))
            if (std::exchange(found, &npc))
                throw InvalidOperationException("Several enemies have the id " + id.ToString() + ".");
    if (!found) throw InvalidOperationException("No enemy has the id " + id.ToString() + ".");
    return *found;
}

int GetRating(const CombatState& endState) {
    const auto& players = endState.Players;
    return std::max(1, Dungeon::MaxRating - int(players.Combatants.size()) + players.CountAlive());
}

} // namespace Korvane::Combat
