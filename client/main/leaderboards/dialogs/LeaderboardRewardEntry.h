#pragma once
#include "engine/assets/Asset.h"
#include "engine/ui/Graphic.h"
#include <optional>

namespace Korvane::Client {
using namespace Engine;

/// A range of ranks and what it wins.
struct LeaderboardRewardTier {
    struct Reward {
        std::string IconAssetPath;
        std::int64_t Amount = 0;
    };
    double LowerPosition = 0;
    std::optional<double> UpperPosition; // absent: all ranks from the lower one on
    std::vector<Reward> Rewards;

    /// "1", "2-10" or "11+".
    std::string RankText() const;
    bool Contains(double rank) const { return rank >= LowerPosition && rank <= UpperPosition.value_or(rank); }
};

/// One reward of a tier.
class LeaderboardReward : public Component {
public:
    void Initialize(const std::string& gameResourceIconId, std::int64_t amount);
    BOOST_DESCRIBE_CLASS(LeaderboardReward, (Component), (), (), (_icon, _amount))

private:
    Ref<Image> _icon;
    Ref<Label> _amount;
};

/// The row of one tier.
class LeaderboardRewardEntry : public Component {
public:
    void Initialize(LeaderboardRewardTier tier);
    /// Shows the mark if the position lies in the tier.
    void SetCurrentPlayerPosition(std::optional<double> position);
    BOOST_DESCRIBE_CLASS(LeaderboardRewardEntry, (Component), (), (),
                         (_rewardRankPosition, _youAreHereMark, _rewardsContent, _leaderboardRewardTemplate))

private:
    Ref<Label> _rewardRankPosition;
    Ref<SceneObject> _youAreHereMark, _rewardsContent;
    Template<LeaderboardReward> _leaderboardRewardTemplate;
    LeaderboardRewardTier _tier;
};

} // namespace Korvane::Client
