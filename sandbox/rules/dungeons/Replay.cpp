#include "sandbox/rules/dungeons/Replay.h"
#include "combat_engine/classic/AiInputStrategy.h"
#include "combat_engine/classic/CombatManager.h"
#include "combat_engine/creation/CombatStateFactory.h"
#include "combat_engine/hybrid/AiInputStrategy.h"
#include "combat_engine/hybrid/CombatManager.h"
#include "sandbox/GameData.h"

namespace Korvane::Sandbox {
using namespace Combat;

static constexpr std::size_t MaxActions = 1000;

namespace {
/// The team snapshot taken when the battle started.
struct TeamSnapshot : IReadOnlyPlayerTeamRepository {
    explicit TeamSnapshot(const StartedBattle& battle) : battle(battle) {}
    std::shared_ptr<PlayerTeam> Get(const Guid&) const override { return nullptr; }
    std::vector<std::shared_ptr<PlayerCombatant>> GetCombatants(const Guid&) const override { return battle.Heroes; }
    const StartedBattle& battle;
};
} // namespace

static bool IsEnemyTurn(const CombatState& state) {
    const auto& order = state.CurrentTurnOrder;
    return order.CurrentTeam ? order.CurrentTeam != &state.Players : order.CurrentCombatant->IsNpc();
}

template <class Ai, class Manager, class Action>
static int ReplayActions(Manager& manager, CombatState& state, const std::vector<Action>& actions) {
    if (actions.size() > MaxActions) throw InvalidOperationException("there are too many actions");
    for (std::size_t i = 0; i < actions.size(); ++i) {
        try {
            if (actions[i].MultiplayerAction) throw InvalidOperationException("no other player takes part");
            manager.EnsureTurnInProcess();
            if (state.IsCompleted()) throw InvalidOperationException("the battle is over");
            if (IsEnemyTurn(state))
                if (const auto expected = Ai().Execute(state); expected != actions[i])
                    throw InvalidOperationException("the enemy plays " + ToJson(expected));
            manager.Execute(actions[i]);
        } catch (const std::exception& failure) {
            throw InvalidOperationException("action " + std::to_string(i + 1) + ": " + failure.what());
        }
    }
    manager.EnsureTurnInProcess(); // the last enemy may fall to poison
    if (!state.Dungeon.IsCompleted() || state.Players.AllDead()) throw InvalidOperationException("it is not won");
    return GetRating(state);
}

int Replay(const GameData& data, const StartedBattle& battle, const Hybrid::CombatRecording& recording) {
    const TeamSnapshot team(battle);
    CombatStateFactory states(team, data.Dungeons, data.Characters, data.Abilities);
    const Hybrid::CombatControllerFactory controllers(data.Configs);
    Hybrid::CombatManager manager(states, controllers);
    return ReplayActions<Hybrid::AiInputStrategy>(manager, *manager.Initialize(battle.Context), recording.Actions);
}

int Replay(const GameData& data, const StartedBattle& battle, const Classic::CombatRecording& recording) {
    const TeamSnapshot team(battle);
    CombatStateFactory states(team, data.Dungeons, data.Characters, data.Abilities);
    Classic::CombatManager manager(states);
    return ReplayActions<Classic::AiInputStrategy>(manager, *manager.Initialize(battle.Context), recording.Actions);
}

} // namespace Korvane::Sandbox
