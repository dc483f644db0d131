/*
 * Declares the leaderboard dialog, its row component and the profile dialog that a row opens. The
 * leaderboard dialog fills the rows, and the profile dialog reads its texts and picture back from
 * the row that was tapped.
 */
#pragma once
#include "client/foundation/screens/UiBase.h"
#include "client/main/leaderboards/LeaderboardPresenter.h"
#include "client/widgets/indicators/TimerView.h"
#include "engine/ui/Button.h"

namespace Korvane::Client {
class CharacterAvatarIconLoader;

/// The fifty players with the most stars. After an event's battle it also leads to that event's rewards and to
/// profiles.
class LeaderboardDialog : public UiBase {
public:
    // Must run before `InitializeInternal`, which uses the presenter and the leaderboard service
    // without a null check.
    void Construct(std::shared_ptr<LeaderboardPresenter> presenter, GlobalLeaderboardService& leaderboard,
                   const CharacterAvatarIconLoader& avatars);
    // Boost.Describe can list only the members that are named here, so a field that is to be found
    // by reflection must be added by hand.
    BOOST_DESCRIBE_CLASS(LeaderboardDialog, (UiBase), (), (),
                         (_closeLeaderboardButton, _rewardsButton, _footer, _timerView, _entryTemplate, _content,
                          _spinnerRoot))

private:
    void InitializeInternal() override;
    Task<> LoadLeaderboard();
    void AddEntry(const CompositeLeaderboardEntry& entry);
    // Takes its arguments by value because a coroutine may go on after the caller's variables are
    // gone.
    Task<> LoadAvatar(Ref<Image> image, std::string assetId);

    std::shared_ptr<LeaderboardPresenter> _presenter;
    // Neither this pointer nor `_avatars` owns its target, so both services must outlive the
    // dialog.
    GlobalLeaderboardService* _leaderboardService = nullptr;
    const CharacterAvatarIconLoader* _avatars = nullptr;
    Ref<Button> _closeLeaderboardButton, _rewardsButton;
    Ref<LeaderboardTimerView> _timerView;
    Ref<SceneObject> _footer, _entryTemplate, _content, _spinnerRoot;
};

/// One row of the leaderboard.
class LeaderboardPlayerEntry : public Component {
public:
    // Public because the leaderboard dialog fills these fields and the profile dialog reads them.
    Ref<Label> rank, playerName, score;
    Ref<Image> avatar;
    Ref<Button> button;
    BOOST_DESCRIBE_CLASS(LeaderboardPlayerEntry, (Component), (rank, playerName, score, avatar, button), (), ())
};

/// A contestant's calling card.
class LeaderboardPublicPlayerProfileDialog : public UiBase {
public:
    // `entry` is read only during the call.
    void Init(const LeaderboardPlayerEntry& entry, bool isRaidBoss);
    BOOST_DESCRIBE_CLASS(LeaderboardPublicPlayerProfileDialog, (UiBase), (), (),
                         (_closeDialogButton, _playerName, _playerScore, _playerTeamTitle, _playerAvatar))

private:
    Ref<Button> _closeDialogButton;
    Ref<Label> _playerName, _playerScore, _playerTeamTitle;
    Ref<Image> _playerAvatar;
};

} // namespace Korvane::Client
