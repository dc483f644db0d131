#include "tests/strategy/Battle.h"
#include "combat_engine/creation/CombatStateFactory.h"
#include "combat_engine/hybrid/AiInputStrategy.h"
#include "combat_engine/hybrid/HandController.h"
#include "sandbox/NewPlayer.h"
#include "sandbox/Player.h"
#include "sandbox/rules/player/Heroes.h"
#include "tests/strategy/CardPlay.h"
#include <atomic>
#include <mutex>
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
/// Watches how deep the heroes fall in each round: by the enemies' answers to their cards, by the enemies' own turn,
/// and by the poison after it.
class LossMeter {
public:
    explicit LossMeter(const CombatState& state) : _state(state), _highest(state.Players.Combatants.size()) {}
    void StartAction(bool isPlayersTurn) {
        Measure();
        if (isPlayersTurn && !_isPlayersTurn) std::ranges::fill(_highest, 0);
        _isPlayersTurn = isPlayersTurn;
        Measure();
    }
    void EndAction() { Measure(); }
    double greatest = 0, lowestHealth = 1;

private:
    void Measure() {
        for (std::size_t i = 0; i < _highest.size(); ++i) {
            const auto health = double(_state.Players.Combatants[i].HealthAsPercentage());
            _highest[i] = std::max(_highest[i], health);
            greatest = std::max(greatest, _highest[i] - health);
            lowestHealth = std::min(lowestHealth, health);
        }
    }
    const CombatState& _state;
    std::vector<double> _highest; // health of each hero in this round
    bool _isPlayersTurn = false;
};

/// Watches whether one Ultimate is all that it takes to win the last wave.
class FinaleMeter {
public:
    explicit FinaleMeter(const CombatState& state) : _state(state), _health(GetHealth()), _wholeHealth(_health) {}
    void StartAction(bool isPlayersTurn, const CombatAction& action) {
        const auto& wave = _state.Dungeon.AllWaves.back();
        isAnswered |= !isPlayersTurn && _state.Dungeon.CurrentWave() == &wave;
        _isUltimate = std::ranges::any_of(_state.Players.Hand, [&](const Card& card) {
            return card.Id == action.CardId && card.Ability->Type == AbilityType::Special;
        });
        _health = GetHealth();
    }
    void EndAction() {
        if (_isUltimate) byUltimate = std::max(byUltimate, (_health - GetHealth()) / _wholeHealth);
    }
    double byUltimate = 0;
    bool isAnswered = false;

private:
    double GetHealth() const {
        double health = 0;
        for (const auto& enemy : _state.Dungeon.AllWaves.back().Npcs.Combatants) health += double(enemy.Health());
        return health;
    }
    const CombatState& _state;
    double _health;
    const double _wholeHealth;
    bool _isUltimate = false;
};
} // namespace

Heroes GetAllHeroes(const GameData& data, int level, int stars) {
    NewPlayer player;
    for (const auto& character : data.Characters.GetAll())
        if (character->HeroAttributes) player.Owns(character->AssetId, {.level = level, .stars = stars});
    Heroes heroes;
    for (const auto& hero : player.Create(data, 1).Combatants)
        heroes.push_back(std::make_shared<PlayerCombatant>(hero));
    return heroes;
}

std::vector<Heroes> GetAllTeams(const Heroes& heroes) {
    std::vector<Heroes> teams;
    std::vector<bool> isIn(heroes.size());
    std::fill_n(isIn.begin(), TeamSize, true);
    do {
        auto& team = teams.emplace_back();
        for (std::size_t i = 0; i < heroes.size(); ++i)
            if (isIn[i]) team.push_back(heroes[i]);
    } while (std::prev_permutation(isIn.begin(), isIn.end()));
    return teams;
}

bool MayEnter(const GameData& data, const Dungeon& dungeon, const PlayerCombatant& hero) {
    const auto& tags = *data.Characters.Get(hero.CharacterId)->Tags;
    return std::ranges::all_of(dungeon.EntryRequirementsIds.value_or(std::vector<std::string>()), [&](const auto& id) {
        return std::ranges::all_of(*data.Requirements.Get(id)->AllRequiredTagsForAllHeroes,
                                   [&](const auto& tag) { return std::ranges::count(tags, tag) > 0; });
    });
}

Outcome Fight(const GameData& data, const Heroes& heroes, const std::string& dungeonId, int seed, Play play,
              bool hasLeader, const ActionWatcher& watch) {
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
    LossMeter losses(*state);
    FinaleMeter finale(*state);
    int actions = 0;
    for (manager->EnsureTurnInProcess(); !state->IsCompleted(); manager->EnsureTurnInProcess()) {
        if (++actions > MaxActions) return {.actions = MaxActions};
        const bool isPlayersTurn = state->CurrentTurnOrder.CurrentTeam == &state->Players;
        auto action = !isPlayersTurn || play == Play::Automatic ? AiInputStrategy().Execute(*state)
                      : play == Play::Sensible                  ? ChooseByLookahead(*state, start)
                      : play == Play::Saving                    ? ChooseAndSaveUltimate(*state, start)
                                                                : PlayAnyCard(*state, random);
        if (isPlayersTurn && watch) watch(*state, turn, action);
        losses.StartAction(isPlayersTurn);
        finale.StartAction(isPlayersTurn, action);
        manager->Execute(std::move(action));
        losses.EndAction();
        finale.EndAction();
    }
    const bool isWon = !state->Players.AllDead();
    return {isWon,
            isWon ? GetRating(*state) : 0,
            losses.greatest,
            losses.lowestHealth,
            actions,
            finale.byUltimate,
            finale.isAnswered};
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
    std::atomic won = 0, closeCalls = 0, swept = 0, unanswered = 0;
    std::atomic losses = 0.0;
    ForEachSeed(firstSeed, battles, [&](int seed) {
        const auto outcome = Fight(data, teams[std::size_t(seed) % teams.size()], dungeonId, seed, play);
        won += outcome.isWon;
        losses += outcome.greatestLoss;
        closeCalls += outcome.lowestHealth < 0.5;
        swept += outcome.isWon && outcome.byUltimate >= 0.8;
        unanswered += outcome.isWon && !outcome.isAnswered;
    });
    const double victories = std::max(1, +won);
    return {100.0 * won / battles, 100 * losses / battles, 100.0 * closeCalls / battles, 100 * swept / victories,
            100 * unanswered / victories};
}

LongBattle GetLongestBattle(const GameData& data, int firstSeed, int step) {
    static constexpr std::pair<const char*, int> islands[] = {{"harbour", 7}, {"toast", 12}, {"pillow", 16}};
    static constexpr int stars = 2;
    LongBattle longest;
    std::mutex mutex;
    for (const auto& [island, level] : islands) {
        const auto teams = GetAllTeams(GetAllHeroes(data, level, stars));
        int place = 0;
        for (const auto& dungeonId : data.Islands.Get(island)->MapNodeIds) {
            const int first = place++ % step; // other teams in each place
            ForEachSeed(firstSeed, (int(teams.size()) - first + step - 1) / step, [&](int seed) {
                const auto& team = teams[std::size_t(first + (seed - firstSeed) * step)];
                const int actions = Fight(data, team, dungeonId, seed, Play::AnyCard).actions;
                const std::lock_guard lock(mutex);
                if (actions > longest.actions) longest = {dungeonId, team, actions};
            });
        }
    }
    return longest;
}

} // namespace Korvane::Sandbox
