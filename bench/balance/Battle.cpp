#include "bench/balance/Battle.h"
#include "combat_engine/creation/CombatStateFactory.h"
#include "combat_engine/hybrid/AiInputStrategy.h"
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

namespace {
/// Watches what the heroes lose between two of their turns, to the enemies and to poison.
class LossMeter {
public:
    void StartAction(const CombatState& state) {
        if (state.CurrentTurnOrder.CurrentTeam == &state.Players) Measure(state);
    }
    void EndAction(const CombatState& state, bool isPlayersTurn) {
        if (!isPlayersTurn) return Measure(state);
        _health.clear();
        for (const auto& hero : state.Players.Combatants) _health.push_back(double(hero.HealthAsPercentage()));
    }
    double greatest = 0, lowestHealth = 1;

private:
    void Measure(const CombatState& state) {
        for (std::size_t i = 0; i < _health.size(); ++i) {
            const auto health = double(state.Players.Combatants[i].HealthAsPercentage());
            greatest = std::max(greatest, _health[i] - health);
            lowestHealth = std::min(lowestHealth, health);
        }
    }
    std::vector<double> _health; // after the heroes' last action
};
} // namespace

bool MayEnter(const GameData& data, const Dungeon& dungeon, const PlayerCombatant& hero) {
    const auto& tags = *data.Characters.Get(hero.CharacterId)->Tags;
    return std::ranges::all_of(dungeon.EntryRequirementsIds.value_or(std::vector<std::string>()), [&](const auto& id) {
        return std::ranges::all_of(*data.Requirements.Get(id)->AllRequiredTagsForAllHeroes,
                                   [&](const auto& tag) { return std::ranges::count(tags, tag) > 0; });
    });
}

Outcome Fight(const GameData& data, const Heroes& heroes, const std::string& dungeonId, int seed, Play play,
              bool hasLeader, const ActionWatcher& watch) {
    static constexpr int maxActions = 1000; // the gateway takes no longer recording
    const auto start = [&] {
        RunningBattle battle{std::make_unique<CombatManager>(*data.Battles, *data.HybridControllers),
                             data.Battles->Create(data.Dungeons.Get(dungeonId), {heroes.begin(), heroes.end()}, seed)};
        if (!hasLeader)
            for (auto& hero : battle.state->Players.Combatants) hero.LandingAbility.reset();
        battle.manager->Initialize(battle.state);
        return battle;
    };
    const auto [manager, state] = start();
    int turn = 0;
    const auto turns = manager->TurnStarted.Subscribe([&](const auto&) { ++turn; });
    std::mt19937 random{unsigned(seed)};
    LossMeter losses;
    int actions = 0;
    for (manager->EnsureTurnInProcess(); !state->IsCompleted(); manager->EnsureTurnInProcess()) {
        if (++actions > maxActions) return {};
        const bool isPlayersTurn = state->CurrentTurnOrder.CurrentTeam == &state->Players;
        auto action = !isPlayersTurn || play == Play::Automatic ? AiInputStrategy().Execute(*state)
                      : play == Play::Sensible                  ? ChooseByLookahead(*state, start)
                                                                : PlayAnyCard(*state, random);
        if (isPlayersTurn && watch) watch(*state, turn, action);
        losses.StartAction(*state);
        manager->Execute(std::move(action));
        losses.EndAction(*state, isPlayersTurn);
    }
    const bool isWon = !state->Players.AllDead();
    return {isWon, isWon ? GetRating(*state) : 0, losses.greatest, losses.lowestHealth};
}

void ForEachSeed(int first, int count, const std::function<void(int)>& run) {
    std::atomic next = first;
    std::vector<std::jthread> threads(std::max(1u, std::thread::hardware_concurrency() * 3 / 4));
    for (auto& thread : threads)
        thread = std::jthread([&] {
            for (int i; (i = next++) < first + count;) run(i);
        });
}

Odds GetOdds(const GameData& data, const std::vector<Heroes>& teams, const std::string& dungeonId, Play play,
             int firstSeed, int battles) {
    std::atomic won = 0, closeCalls = 0;
    std::atomic losses = 0.0;
    ForEachSeed(firstSeed, battles, [&](int seed) {
        const auto outcome = Fight(data, teams[std::size_t(seed) % teams.size()], dungeonId, seed, play);
        won += outcome.isWon;
        losses += outcome.greatestLoss;
        closeCalls += outcome.lowestHealth < 0.5;
    });
    return {100.0 * won / battles, 100 * losses / battles, 100.0 * closeCalls / battles};
}

} // namespace Korvane::Sandbox
