/*
 * Declares a passive dialog: the presenter decides what it shows and pushes it in through three
 * calls. Construct must supply the presenter before Init, which uses it at once. The tiers have to
 * be loaded before the rank is set, because the rank reaches only the rows that exist by then.
 */
#pragma once
#include "client/foundation/screens/UiBase.h"
#include "client/main/leaderboards/dialogs/LeaderboardRewardEntry.h"
#include "client/main/leaderboards/dialogs/LeaderboardRewardsPresenter.h"
#include "client/widgets/indicators/TimerView.h"
#include "engine/ui/controls/Button.h"

namespace Korvane::Client {

/// The reward tiers of an event's or a shared dungeon's leaderboard.
class LeaderboardRewardsDialog : public UiBase {
public:
    void Construct(std::shared_ptr<LeaderboardRewardsPresenter> presenter) { _presenter = std::move(presenter); }
    /// The opener calls it.
    void Init();

    /// Without an end the timer is hidden.
    void SetTimer(std::optional<DateTime> endTime);
    void LoadRewards(const std::vector<LeaderboardRewardTier>& rewards);
    void SetCurrentPlayerRank(std::optional<double> rank);
    BOOST_DESCRIBE_CLASS(LeaderboardRewardsDialog, (UiBase), (), (),
                         (_closeButton, _goBackButton, _timerView, _leaderboardRewardEntryTemplate,
                          _leaderboardRewardEntryParent))

private:
    // Shared ownership keeps the presenter alive at least as long as the dialog.
    std::shared_ptr<LeaderboardRewardsPresenter> _presenter;
    Ref<Button> _closeButton, _goBackButton;
    Ref<LeaderboardTimerView> _timerView;
    Template<LeaderboardRewardEntry> _leaderboardRewardEntryTemplate;
    Ref<SceneObject> _leaderboardRewardEntryParent;
    // Kept in the order of the tiers, so that a rank arriving later can still reach each row.
    std::vector<Ref<LeaderboardRewardEntry>> _entries;
};

} // namespace Korvane::Client
