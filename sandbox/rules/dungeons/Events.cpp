#include "sandbox/rules/dungeons/Events.h"
#include "common/tasks/Clock.h"
#include "sandbox/rules/Find.h"
#include "sandbox/rules/economy/Balances.h"
#include "sandbox/rules/economy/Loot.h"
#include "sandbox/rules/player/Counters.h"
#include <cmath>

namespace Korvane::Sandbox {

using std::chrono::days, std::chrono::hours;

/// The first weekly instance that has not ended at `time`.
static EventInstance InstanceAt(EventInstance instance, DateTime time) {
    if (time < instance.End) return instance;
    const auto weeks = (time - instance.End) / days(7) + 1;
    instance.ModifiedAt = instance.End + days(7 * (weeks - 1));
    instance.Start += days(7 * weeks);
    instance.End += days(7 * weeks);
    return instance;
}

std::vector<EventInstance> GetEventInstances(const Player& player) {
    std::vector<EventInstance> instances;
    for (const auto& first : player.Data->ServerOnly.FirstRuns)
        instances.push_back(InstanceAt(first, DateTimeProvider::UtcNow()));
    return instances;
}

bool IsRunning(const GameData& data, const std::string& eventId) {
    constexpr auto tolerance = hours(1);
    const auto now = DateTimeProvider::UtcNow();
    return std::ranges::any_of(data.ServerOnly.FirstRuns, [&](const EventInstance& first) {
        return first.EventId == eventId && now >= InstanceAt(first, now - tolerance).Start - tolerance;
    });
}

// ---- leaderboards -------------------------------------------------------------------------------------------------

std::vector<PublicPlayerProfile> GetRivals(const GameData& data) {
    std::vector<std::string> avatars;
    for (const auto& character : data.Characters.GetAll())
        if (character->HeroAttributes) avatars.push_back(character->AvatarResourceId);
    std::vector<PublicPlayerProfile> rivals;
    const auto& names = data.ServerOnly.RivalNames;
    for (std::size_t n = 1; n <= names.size(); ++n)
        rivals.push_back({{AsGuid("rival:" + std::to_string(n))},
                          names[n - 1],
                          int(2 + (names.size() - n) / 2),
                          avatars[n % avatars.size()]});
    return rivals;
}

/// Ranks the player among the rivals, whose scores fall off from `best` to no less than `least`.
static std::vector<LeaderboardEntry> Rank(const Player& player, double score, double best, double least = 0) {
    const auto rivals = GetRivals(*player.Data);
    std::vector<LeaderboardEntry> entries{{player.Profile.Id, {}, score}};
    for (std::size_t i = 0; i < rivals.size(); ++i) {
        const auto strength = double(rivals.size() - i) / double(rivals.size());
        entries.push_back({rivals[i].Id, {}, std::max(least, std::floor(best * std::pow(strength, 1.5)))});
    }
    std::ranges::stable_sort(entries, std::greater(), &LeaderboardEntry::Score);
    for (std::size_t i = 0; i < entries.size(); ++i) entries[i].Rank = double(i + 1);
    return entries;
}

static constexpr double BestEventScore = 6000;

static std::int64_t GetScoringBalance(const Player& player, const std::string& eventId) {
    return GetBalance(player, GetNonNull(player.Data->Events, eventId)->ScoringResourceId)->Amount;
}

static std::string KeyOf(const std::string& eventId, DateTime start) { return eventId + " " + start.DateText(); }

/// What the player has won in that run of the event.
static std::int64_t GetScore(const Player& player, const std::string& eventId, DateTime start) {
    if (const auto* current = player.Events.Get(eventId); current && current->Run == start)
        return GetScoringBalance(player, eventId) - current->Balance;
    const auto* left = player.LeftEvents.Get(KeyOf(eventId, start));
    return left ? left->Score : 0;
}

std::vector<LeaderboardEntry> GetLeaderboard(const Player& player, const Guid& instanceId) {
    const auto now = DateTimeProvider::UtcNow();
    const auto instances = GetEventInstances(player);
    const auto& instance = Find(instances, instanceId, "Event run");
    const auto start = now < instance.Start ? instance.Start - days(7) : instance.Start;
    const std::chrono::duration<double> passed = now - start, whole = instance.End - instance.Start;
    const auto score = GetScore(player, instance.EventId, start);
    const double leastOfRivals = 1; // so that who never fights comes last, also when the run has just begun
    return Rank(player, double(score), BestEventScore * std::clamp(passed / whole, 0.0, 1.0), leastOfRivals);
}

std::vector<LeaderboardEntry> GetLeaderboard(const Player& player, const Combat::CombatEventContext& battle) {
    Find(player.Data->Dungeons, battle.DungeonId, "Dungeon");
    return {{player.Profile.Id, 1, 0}};
}

std::vector<LeaderboardEntry> GetLeaderboard(const Player& player, const std::string& boardId) {
    if (boardId != "lb_global_stars") throw NotFound("Leaderboard", boardId);
    double stars = 0;
    for (const auto& [id, node] : player.Nodes) stars += node.Rating;
    const auto all = player.Data->MapNodes.GetAll().size() * Dungeon::MaxRating;
    return Rank(player, stars, double(all)); // so that only who has them all comes first
}

// ---- end-of-event rewards -----------------------------------------------------------------------------------------

static void GrantReward(Player& player, const std::string& eventId, std::int64_t score) {
    const auto ranks = Rank(player, double(score), BestEventScore);
    const auto rank = *std::ranges::find(ranks, player.Profile.Id, &LeaderboardEntry::ContestantId)->Rank;
    for (const auto& tier : GetNonNull(player.Data->Events, eventId)->RewardTiers)
        if (rank >= tier.Interval.LowerBound && rank <= tier.Interval.UpperBound)
            GrantLoot(player, {}, tier.LootTableId);
}

/// Makes the instance the current one of its event, with what was won in it earlier.
static void Enter(Player& player, const EventInstance& instance) {
    const auto balance = GetScoringBalance(player, instance.EventId);
    if (const auto* current = player.Events.Get(instance.EventId)) {
        if (current->Run == instance.Start) return;
        auto& left = GetAndPrune(player.LeftEvents, KeyOf(instance.EventId, current->Run), 12);
        left.EventId = instance.EventId;
        left.End = current->Run + (instance.End - instance.Start);
        left.Score = balance - current->Balance;
    }
    const auto* left = player.LeftEvents.Get(KeyOf(instance.EventId, instance.Start));
    if (instance.Start <= DateTimeProvider::UtcNow())
        player.Events[instance.EventId] = {instance.Start, balance - (left ? left->Score : 0)};
    else
        player.Events.erase(instance.EventId); // what is won between two runs counts for neither
}

void SettleEvents(Player& player) {
    for (const auto& instance : GetEventInstances(player)) Enter(player, instance);
    for (auto& [key, event] : player.LeftEvents)
        if (!event.IsRewarded && event.End <= DateTimeProvider::UtcNow()) {
            event.IsRewarded = true;
            GrantReward(player, event.EventId, event.Score);
        }
}

} // namespace Korvane::Sandbox
