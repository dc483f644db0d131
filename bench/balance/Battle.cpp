#include "bench/balance/Battle.h"
#include "combat_engine/creation/CombatStateFactory.h"
#include "combat_engine/hybrid/AiInputStrategy.h"
#include "combat_engine/hybrid/CombatManager.h"
#include "combat_engine/hybrid/HandController.h"
#include "tests/strategy/CardPlay.h"
#include <atomic>
#include <random>
#include <thread>

namespace Korvane::Sandbox {
using namespace Combat;
using namespace Combat::Hybrid;

static CombatAction PlayAnyCard(CombatState& state, std::mt19937& random) {
    std::vector<const Card*> cards;
    for (const auto& card : state.Players.Hand)
        if (CanPlay(card)) cards.push_back(&card);
    if (cards.empty()) return {};
    return {.CardId = cards[random() % cards.size()]->Id,
            .SelectedCombatantIds = TargetIds{GetTargetableEnemies(state).front()->Combatant->Id}};
}

static CombatAction PlaySensibly(CombatState& state) {
    const auto move = ChooseMove(state);
    if (move.worth == 0) return {};
    CombatAction action{.CardId = state.Players.Hand[move.card].Id};
    if (move.place)
        action.Position = int(*move.place);
    else
        action.SelectedCombatantIds =
            TargetIds{(move.target ? move.target : GetTargetableEnemies(state).front())->Combatant->Id};
    return action;
}

Outcome Fight(const GameData& data, const Heroes& heroes, const std::string& dungeonId, int seed, Play play,
              bool hasLeader, const ActionWatcher& watch) {
    static constexpr int maxActions = 1000; // the gateway takes no longer recording
    CombatManager manager(*data.Battles, *data.HybridControllers);
    const auto state = data.Battles->Create(data.Dungeons.Get(dungeonId), {heroes.begin(), heroes.end()}, seed);
    if (!hasLeader)
        for (auto& hero : state->Players.Combatants) hero.LandingAbility.reset();
    int turn = 0;
    const auto turns = manager.TurnStarted.Subscribe([&](const auto&) { ++turn; });
    manager.Initialize(state);
    std::mt19937 random{unsigned(seed)};
    int actions = 0;
    for (manager.EnsureTurnInProcess(); !state->IsCompleted(); manager.EnsureTurnInProcess()) {
        if (++actions > maxActions) return {};
        const bool isPlayersTurn = state->CurrentTurnOrder.CurrentTeam == &state->Players;
        auto action = !isPlayersTurn || play == Play::Automatic ? AiInputStrategy().Execute(*state)
                      : play == Play::Sensible                  ? PlaySensibly(*state)
                                                                : PlayAnyCard(*state, random);
        if (isPlayersTurn && watch) watch(*state, turn, action);
        manager.Execute(std::move(action));
    }
    return state->Players.AllDead() ? Outcome() : Outcome{true, GetRating(*state)};
}

void ForEachSeed(int first, int count, const std::function<void(int)>& run) {
    std::atomic next = first;
    std::vector<std::jthread> threads(std::max(1u, std::thread::hardware_concurrency() * 3 / 4));
    for (auto& thread : threads)
        thread = std::jthread([&] {
            for (int i; (i = next++) < first + count;) run(i);
        });
}

double GetOdds(const GameData& data, const std::vector<Heroes>& teams, const std::string& dungeonId, Play play,
               int firstSeed, int battles) {
    std::atomic won = 0;
    ForEachSeed(firstSeed, battles, [&](int seed) {
        won += Fight(data, teams[std::size_t(seed) % teams.size()], dungeonId, seed, play).isWon;
    });
    return 100.0 * won / battles;
}

} // namespace Korvane::Sandbox
