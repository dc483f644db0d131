#include "bench/balance/Hands.h"
#include "combat_engine/hybrid/CombatAction.h"
#include "combat_engine/state/CombatState.h"
#include <map>
#include <mutex>

namespace Korvane::Sandbox {
using namespace Combat;

/// At once, over time, or by letting others attack.
static bool HurtsEnemies(const Ability& ability) {
    return std::ranges::any_of(ability.Nodes, [](const auto& node) {
        return node.Controller == "Damage" || node.Controller == "DamageOverTime" ||
               node.Controller == "TriggerAbility";
    });
}

namespace {
/// The hands of one battle. A card counts once a turn, however often it is held or played.
class HandRecorder {
public:
    void OnAction(const CombatState& state, int turn, const Hybrid::CombatAction& action) {
        const auto& cards = state.Players.Hand;
        if (std::exchange(_turn, turn) != turn) {
            Flush();
            ++hands;
            withoutAttack += std::ranges::none_of(cards, [](const auto& card) { return HurtsEnemies(*card.Ability); });
        }
        for (const auto& card : cards) {
            auto& isPlayed = _ofTurn[card.Ability->Id];
            isPlayed |= card.Id == action.CardId && !action.Position;
        }
    }
    void Flush() {
        for (const auto& [id, isPlayed] : std::exchange(_ofTurn, {})) {
            ++uses[id].held;
            uses[id].played += isPlayed;
        }
    }

    int hands = 0, withoutAttack = 0;
    std::map<Guid, CardUse> uses;

private:
    int _turn = 0;
    std::map<Guid, bool> _ofTurn;
};
} // namespace

HandStatistics GetHandStatistics(const GameData& data, const std::vector<Heroes>& teams, const std::string& dungeonId,
                                 int firstSeed, int battles) {
    HandStatistics statistics;
    for (const auto& team : teams) statistics.teams.push_back({team});
    std::map<Guid, CardUse> uses;
    std::mutex mutex;
    ForEachSeed(firstSeed, battles * int(teams.size()), [&](int seed) {
        const auto team = std::size_t(seed) % teams.size();
        HandRecorder recorder;
        Fight(data, teams[team], dungeonId, seed, Play::Sensible, true,
              [&](const auto&... action) { recorder.OnAction(action...); });
        recorder.Flush();
        const std::lock_guard lock(mutex);
        statistics.teams[team].hands += recorder.hands;
        statistics.teams[team].withoutAttack += recorder.withoutAttack;
        for (const auto& [id, use] : recorder.uses) {
            uses[id].held += use.held;
            uses[id].played += use.played;
        }
    });
    std::ranges::stable_sort(statistics.teams, std::greater(), &HandChoice::Percent);
    for (const auto& character : data.Characters.GetAll())
        for (const auto& id : character->ActiveAbilityIds)
            if (const auto use = uses.find(id); use != uses.end()) {
                use->second.name = character->AssetId + ": " + data.Abilities.Get(id)->Name;
                statistics.cards.push_back(use->second);
            }
    return statistics;
}

} // namespace Korvane::Sandbox
