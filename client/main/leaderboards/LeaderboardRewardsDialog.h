#pragma once
#include "client/foundation/screens/UiBase.h"
#include "client/main/leaderboards/LeaderboardPresenter.h"
#include "client/widgets/indicators/TimerView.h"
#include "engine/ui/Button.h"

namespace Korvane::Client {

/// One range of ranks with its rewards.
class LeaderboardRewardEntry : public Component {
public:
    void Initialize(const LeaderboardRewardTier& tier);
    /// Shows the mark if the rank lies in the range.
    void SetPlayerRank(double rank) {
        _youAreHereMark->SetActive(rank >= _ranks.LowerBound && rank <= _ranks.UpperBound);
    }
    BOOST_DESCRIBE_CLASS(LeaderboardRewardEntry, (Component), (), (),
                         (_rewardRankPosition, _youAreHereMark, _rewardsContent, _rewardTemplate))

private:
    Ref<Label> _rewardRankPosition;
    Ref<SceneObject> _youAreHereMark, _rewardsContent, _rewardTemplate;
    Model::Interval _ranks;
};

/// The reward tiers of an event's or a shared dungeon's leaderboard.
class LeaderboardRewardsDialog : public UiBase {
public:
    void Init(const LeaderboardPresenter& presenter);
    BOOST_DESCRIBE_CLASS(LeaderboardRewardsDialog, (UiBase), (), (),
                         (_closeButton, _goBackButton, _timerView, _entryTemplate, _content))

private:
    Task<> MarkPlayerRank(Task<std::optional<double>> request);

    Ref<Button> _closeButton, _goBackButton;
    Ref<LeaderboardTimerView> _timerView;
    Ref<SceneObject> _entryTemplate, _content;
    std::vector<Ref<LeaderboardRewardEntry>> _entries;
};

} // namespace Korvane::Client
