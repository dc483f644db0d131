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

static std::shared_ptr<CombatState> CreateBattle(const GameData& data, const StartedBattle& battle) {
    return data.Battles->Create(data.Dungeons.Get(battle.Context.DungeonId),
                                {battle.Heroes.begin(), battle.Heroes.end()}, battle.Context.Seed);
}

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
    Hybrid::CombatManager manager(*data.Battles, *data.HybridControllers);
    const auto state = CreateBattle(data, battle);
    manager.Initialize(state);
    return ReplayActions<Hybrid::AiInputStrategy>(manager, *state, recording.Actions);
}

int Replay(const GameData& data, const StartedBattle& battle, const Classic::CombatRecording& recording) {
    Classic::CombatManager manager(*data.Battles);
    const auto state = CreateBattle(data, battle);
    manager.Initialize(state);
    return ReplayActions<Classic::AiInputStrategy>(manager, *state, recording.Actions);
}

} // namespace Korvane::Sandbox
