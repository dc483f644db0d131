#pragma once
#include "common/tasks/Clock.h"
#include "model/Records.h"

namespace Korvane::Model {

enum class ScoringType { GainedSinceEventStart, TotalOwned };
DESCRIBE_ENUM(ScoringType, GainedSinceEventStart, TotalOwned)

struct Interval {
    double LowerBound = 0, UpperBound = 0;
};
BOOST_DESCRIBE_STRUCT(Interval, (), (LowerBound, UpperBound))

/// The reward for a range of leaderboard ranks.
struct RewardTier {
    Model::Interval Interval; // of ranks
    std::string LootTableId;
};
BOOST_DESCRIBE_STRUCT(RewardTier, (), (Interval, LootTableId))

/// A recurring contest. Each run is an `EventInstance`.
struct Event : RepositoryItemBase<std::string> {
    std::string Name, ScoringResourceId;
    Model::ScoringType ScoringType{};
    std::vector<RewardTier> RewardTiers;
    bool DungeonsAreCapped = false;
};
BOOST_DESCRIBE_STRUCT(Event, (RepositoryItemBase<std::string>),
                      (Name, ScoringResourceId, ScoringType, RewardTiers, DungeonsAreCapped))

struct EventInstance : RepositoryItemBase<Guid> {
    std::string EventId;
    DateTime Start, End; // UTC
};
BOOST_DESCRIBE_STRUCT(EventInstance, (RepositoryItemBase<Guid>), (EventId, Start, End))

struct LeaderboardEntry {
    Guid ContestantId;
    std::optional<double> Rank, Score;
};
BOOST_DESCRIBE_STRUCT(LeaderboardEntry, (), (ContestantId, Rank, Score))

struct EventInstanceHelper {
    /// The instances that are running now.
    static std::vector<std::shared_ptr<const EventInstance>>
    Ongoing(std::vector<std::shared_ptr<const EventInstance>> runs, DateTime now = DateTimeProvider::UtcNow());
};

} // namespace Korvane::Model
