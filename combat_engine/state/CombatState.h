#pragma once
#include "combat_engine/hybrid/Card.h"
#include "combat_engine/state/TurnOrderState.h"

namespace Korvane::Model {
struct Dungeon;
struct Wave;
} // namespace Korvane::Model

namespace Korvane::Combat {

class CombatManagerBase;

struct TeamState : StateBase {
    explicit TeamState(std::vector<CombatantState> combatants) : Combatants(std::move(combatants)) {}

    std::vector<CombatantState> Combatants;
    // Hybrid mode only:
    std::vector<Hybrid::Card> Hand;
    int Moves = 0; // left in the team's turn, which begins with one for each living fighter

    int CountAlive() const { return int(std::ranges::count_if(Combatants, &CombatantState::IsAlive)); }
    /// Also true for an empty team.
    bool AllDead() const { return std::ranges::all_of(Combatants, &CombatantState::IsDead); }
};

struct WaveState : StateBase {
    WaveState(std::shared_ptr<const Model::Wave> wave, TeamState npcs) : Wave(std::move(wave)), Npcs(std::move(npcs)) {}

    std::shared_ptr<const Model::Wave> Wave;
    TeamState Npcs;

    bool IsCompleted() const { return Npcs.AllDead(); }
};

struct DungeonState : StateBase {
    DungeonState(std::shared_ptr<const Model::Dungeon> dungeon, std::vector<WaveState> waves)
        : Dungeon(std::move(dungeon)), AllWaves(std::move(waves)) {}

    std::shared_ptr<const Model::Dungeon> Dungeon;
    std::vector<WaveState> AllWaves; // in the order in which they are played
    int CurrentWaveIndex = -1;

    /// Null before the first wave.
    WaveState* CurrentWave() { return CurrentWaveIndex < 0 ? nullptr : &AllWaves.at(std::size_t(CurrentWaveIndex)); }
    const WaveState* CurrentWave() const { return const_cast<DungeonState*>(this)->CurrentWave(); }
    bool WaveInProcess() const { return CurrentWave() && !CurrentWave()->IsCompleted(); }
    /// Whether the last wave is completed. Throws an InvalidOperationException when there are no waves.
    bool IsCompleted() const;
    void NextWave() { ++CurrentWaveIndex; }
};

/// The state of one battle. It owns all sub-states; a pointer from `Share` keeps the whole state alive.
class CombatState : public StateBase, public std::enable_shared_from_this<CombatState> {
public:
    CombatState(DungeonState dungeon, TeamState players, std::unique_ptr<IRandom> random);
    CombatState(const CombatState&) = delete;

    DungeonState Dungeon;
    TeamState Players;
    std::unique_ptr<IRandom> Random; // the battle's only source of randomness
    TurnOrderState CurrentTurnOrder;
    CombatManagerBase* Manager = nullptr; // set by the manager's initialisation
    std::int64_t LastCardId = 0;          // Hybrid mode only

    std::shared_ptr<CombatantState> Share(CombatantState& combatant) { return {shared_from_this(), &combatant}; }

    /// The player's fighter with that id, else the enemy of any wave. Throws an InvalidOperationException.
    CombatantState& GetCombatant(const Guid& id);
    CombatantState& GetNpc(const Guid& id);
    /// Won or lost.
    bool IsCompleted() const { return Dungeon.IsCompleted() || Players.AllDead(); }
};

/// The stars of a won battle: 3, less one for each dead hero, but at least 1.
int GetRating(const CombatState& endState);

} // namespace Korvane::Combat
