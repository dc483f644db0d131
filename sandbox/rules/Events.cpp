#include "sandbox/rules/Events.h"
#include "common/tasks/Clock.h"
#include "sandbox/rules/Balances.h"
#include "sandbox/rules/Find.h"
#include "sandbox/rules/Loot.h"
#include <cmath>
#include <numeric>

namespace Korvane::Sandbox {

using std::chrono::days, std::chrono::hours;

/// The run that has not ended at that time.
static EventInstance RunAt(EventInstance run, DateTime time) {
    if (time < run.End) return run;
    const auto weeks = (time - run.End) / days(7) + 1;
    run.ModifiedAt = run.End + days(7 * (weeks - 1));
    run.Start += days(7 * weeks);
    run.End += days(7 * weeks);
    return run;
}

std::vector<EventInstance> GetRuns(const Player& player) {
    std::vector<EventInstance> runs;
    for (const auto& first : player.Data->Own.FirstRuns) runs.push_back(RunAt(first, DateTimeProvider::UtcNow()));
    return runs;
}

bool IsRunning(const GameData& data, const std::string& eventId) {
    constexpr auto farthestZone = hours(14);
    const auto now = DateTimeProvider::UtcNow();
    return std::ranges::any_of(data.Own.FirstRuns, [&](const EventInstance& first) {
        return first.EventId == eventId && now >= RunAt(first, now - farthestZone).Start - farthestZone;
    });
}

// ---- leaderboards -------------------------------------------------------------------------------------------------

std::vector<PublicPlayerProfile> GetRivals(const GameData& data) {
    std::vector<std::string> avatars;
    for (const auto& character : data.Characters.GetAll())
        if (character->HeroAttributes) avatars.push_back(character->AvatarResourceId);
    std::vector<PublicPlayerProfile> rivals;
    const auto& names = data.Own.RivalNames;
    for (std::size_t n = 1; n <= names.size(); ++n)
        rivals.push_back({{AsGuid("rival:" + std::to_string(n))},
                          names[n - 1],
                          int(2 + (names.size() - n) / 2),
                          avatars[n % avatars.size()]});
    return rivals;
}

/// The player among the rivals, of whom the strongest has the score `best` and the others less and less.
static std::vector<LeaderboardEntry> Rank(const Player& player, double score, double best) {
    const auto rivals = GetRivals(*player.Data);
    std::vector<LeaderboardEntry> entries{{player.Profile.Id, {}, score}};
    for (std::size_t i = 0; i < rivals.size(); ++i) {
        const auto strength = double(rivals.size() - i) / double(rivals.size());
        entries.push_back({rivals[i].Id, {}, std::floor(best * std::pow(strength, 1.5))});
    }
    std::ranges::stable_sort(entries, std::greater(), &LeaderboardEntry::Score);
    for (std::size_t i = 0; i < entries.size(); ++i) entries[i].Rank = double(i + 1);
    return entries;
}

static constexpr double BestEventScore = 6000, BestStars = 140;

static std::int64_t GetScoring(const Player& player, const std::string& eventId) {
    return GetBalance(player, GetNonNull(player.Data->Events, eventId)->ScoringResourceId)->Amount;
}

std::vector<LeaderboardEntry> GetBoard(const Player& player, const Guid& runId) {
    const auto runs = GetRuns(player);
    const auto& run = Find(runs, runId, "Event run");
    const std::chrono::duration<double> passed = DateTimeProvider::UtcNow() - run.Start, whole = run.End - run.Start;
    const auto* start = player.Events.Get(run.EventId);
    const auto score = start && start->Run == run.Start ? GetScoring(player, run.EventId) - start->Balance : 0;
    return Rank(player, double(score), BestEventScore * std::clamp(passed / whole, 0.0, 1.0));
}

std::vector<LeaderboardEntry> GetBoard(const Player& player, const Combat::CombatEventContext& battle) {
    Find(player.Data->Dungeons, battle.DungeonId, "Dungeon");
    return {{player.Profile.Id, 1, 0}};
}

std::vector<LeaderboardEntry> GetBoard(const Player& player, const std::string& boardId) {
    if (boardId != "lb_global_stars") throw NotFound("Leaderboard", boardId);
    double stars = 0;
    for (const auto& [id, node] : player.Nodes) stars += node.Rating;
    return Rank(player, stars, BestStars);
}

// ---- the end of a run ---------------------------------------------------------------------------------------------

static void GrantReward(Player& player, const std::string& eventId, std::int64_t score) {
    const auto ranks = Rank(player, double(score), BestEventScore);
    const auto rank = *std::ranges::find(ranks, player.Profile.Id, &LeaderboardEntry::ContestantId)->Rank;
    for (const auto& tier : GetNonNull(player.Data->Events, eventId)->RewardTiers)
        if (rank >= tier.Interval.LowerBound && rank <= tier.Interval.UpperBound)
            GrantLoot(player, {}, tier.LootTableId);
}

void SettleEvents(Player& player) {
    for (const auto& run : GetRuns(player)) {
        const auto balance = GetScoring(player, run.EventId);
        const auto* start = player.Events.Get(run.EventId);
        if (start && start->Run == run.Start) continue;
        if (start) GrantReward(player, run.EventId, balance - start->Balance);
        if (run.Start <= DateTimeProvider::UtcNow())
            player.Events[run.EventId] = {run.Start, balance};
        else
            player.Events.erase(run.EventId); // what is won between two runs counts for neither
    }
}

} // namespace Korvane::Sandbox
