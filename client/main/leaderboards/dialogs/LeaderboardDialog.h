/*
 * Declares the leaderboard dialog as a passive view: it offers small switches for the timer,
 * spinner, buttons and rows, and the presenter it is given decides when to use them. Settings for
 * the rows must come before `SetLeaderboard`, since each row reads them when it is created.
 */
#pragma once
#include "client/foundation/objects/GameObjectPoolFactory.h"
#include "client/foundation/screens/UiBase.h"
#include "client/main/leaderboards/dialogs/LeaderboardPlayerEntry.h"
#include "client/main/leaderboards/dialogs/LeaderboardPresenter.h"
#include "client/widgets/indicators/TimerView.h"

namespace Korvane::Client {

// Empty, as the dialog has nothing to carry in its state; the factory below therefore returns a
// default value.
struct LeaderboardState : UiState {};

struct LeaderboardStateFactory : UiStateFactoryOf<LeaderboardState> {
    LeaderboardState CreateState() const override { return {}; }
    BOOST_DESCRIBE_CLASS(LeaderboardStateFactory, (UiStateFactoryOf<LeaderboardState>), (), (), ())
};

/// The fifty players with the most stars.
class LeaderboardDialog : public UiBaseOf<LeaderboardState> {
public:
    void Construct(std::shared_ptr<LeaderboardPresenter> presenter,
                   const GameObjectPoolFactory<LeaderboardPlayerEntry>& poolFactory);

    /// Applies to the rows that are added afterwards.
    void EnablePlayerEntryButton(bool enable) { _entryButtonEnabled = enable; }
    void EnableRewardsButton(bool enable);
    // Only shows or hides the timer. The date is set separately by `InitTimer`.
    void EnableCooldownTimer(bool enable) { _timerRoot->SetActive(enable); }
    void InitTimer(DateTime endDate) { _timerView->Initialize(endDate); }
    void LeaderboardLoadingHandler() { _spinnerRoot->SetActive(true); }
    void LeaderboardLoadedHandler() { _spinnerRoot->SetActive(false); }
    /// Adds one row in each frame.
    void SetLeaderboard(CompositeLeaderboard leaderboard) {
        // Moves the board into the routine, which needs it for as many frames as there are
        // entries.
        Start(InstantiateLeaderboardEntries(std::move(leaderboard)));
    }
    BOOST_DESCRIBE_CLASS(LeaderboardDialog, (UiBaseOf<LeaderboardState>), (), (),
                         (_closeLeaderboardButton, _rewardsButton, _footer, _timerRoot, _timerView,
                          _playerLeaderboardEntryTemplate, _content, _spinnerRoot))

private:
    void InitializeInternal() override;
    // The pool exists only after `Construct`, so a dialog that is destroyed earlier has nothing to
    // clear.
    void Destroyed() override {
        if (_entryPool) _entryPool->Clear();
    }
    Routine InstantiateLeaderboardEntries(CompositeLeaderboard leaderboard);
    void OpenRewardsDialog() const;

    std::shared_ptr<LeaderboardPresenter> _presenter;
    // Optional because the pool is made from the row template, which is first used in `Construct`.
    std::optional<GameObjectPoolOf<LeaderboardPlayerEntry>> _entryPool;
    // Off until it is enabled, so rows don't react to taps by default.
    bool _entryButtonEnabled = false;

    Ref<Button> _closeLeaderboardButton, _rewardsButton;
    Ref<LeaderboardTimerView> _timerView;
    Ref<SceneObject> _footer, _timerRoot, _content, _spinnerRoot;
    Template<LeaderboardPlayerEntry> _playerLeaderboardEntryTemplate;
};

} // namespace Korvane::Client
