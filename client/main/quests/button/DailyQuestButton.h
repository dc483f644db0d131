/*
 * Declares the quest button's presenter and view, which refer to each other. The view owns the
 * presenter and initializes it on start, then forwards being enabled and destroyed; the presenter
 * sends back progress, end time and one of three backgrounds. The presenter must be injected
 * before the start, which uses it without a test.
 */
#pragma once
#include "client/foundation/messages/SignalSubscriptions.h"
#include "client/main/quests/DailyQuestIndicators.h"
#include "client/main/quests/DailyQuestPresenter.h"

namespace Korvane::Client {
class DailyQuestButtonView;

/// Keeps the quest button up to date. It reads the progress again after a `DailyQuestUpdateSignal`, at most once a
/// second.
class DailyQuestButtonPresenter : public DailyQuestPresenter {
public:
    DailyQuestButtonPresenter(DailyQuestService& quests, const IPlayerProfileService& profile,
                              ISignalBusAdapter& signalBus)
        : DailyQuestPresenter(quests, profile), _signals(std::in_place, signalBus) {}

    void Initialize(DailyQuestButtonView& view);
    /// Does nothing without a view.
    void UpdateView();
    // Stops the polling loop's wait and drops the subscriptions, whose callbacks capture this
    // presenter.
    void Dispose();

private:
    Task<> VerifyUpdateStatusAsync();
    Task<> ReadQuests();

    // The polling loop runs only as long as this refers to a view.
    Ref<DailyQuestButtonView> _view;
    std::optional<SignalSubscriptions> _signals;
    // Redraws the button when the service reports new status, whoever asked for the load.
    Subscription _statusUpdated;
    CancelSource _cancellation;
    // Starts as true so that the loop's first round reads the quests without waiting for a signal.
    bool _shouldUpdateStatus = true;
};

/// The day's progress and countdown on the main screen's quest button.
class DailyQuestButtonView : public Component {
public:
    void Construct(std::shared_ptr<DailyQuestButtonPresenter> presenter) { _presenter = std::move(presenter); }
    void InitScrollbar(std::int64_t value, std::int64_t max) { _progressBar->Set(value, max); }
    void InitTimer(DateTime endDate) { _timerView->Initialize(endDate); }
    void EnableRegularBackground() { EnableBackground(_regularState); }
    void EnableAllQuestsCompletedBackground() { EnableBackground(_dailyMegaQuestCompletedState); }
    void EnableDailyMegaQuestClaimedBackground() { EnableBackground(_dailyMegaQuestClaimedState); }
    // Call it after a background has been enabled, since that sets the bar's visibility as well.
    void HideProgressBar() { _progressBar->object().SetActive(false); }
    BOOST_DESCRIBE_CLASS(DailyQuestButtonView, (Component), (), (),
                         (_timerView, _progressBar, _regularState, _dailyMegaQuestCompletedState,
                          _dailyMegaQuestClaimedState, _details, _featureGateCover))

private:
    void Started() override { _presenter->Initialize(*this); }
    void Enabled() override;
    // The cover is checked on each update, so the details appear without a signal once the gate
    // opens.
    void Updated() override { _details->SetActive(!_featureGateCover->active()); }
    void Destroyed() override;
    // Expects one of the three state objects below; with another object all three would be
    // switched off.
    void EnableBackground(const Ref<SceneObject>& state);

    std::shared_ptr<DailyQuestButtonPresenter> _presenter;
    Ref<DailyQuestTimerView> _timerView;
    Ref<DailyQuestProgressView> _progressBar;
    Ref<SceneObject> _regularState, _dailyMegaQuestCompletedState, _dailyMegaQuestClaimedState;
    Ref<SceneObject> _details, _featureGateCover; // the details are hidden while the gate is locked
};

} // namespace Korvane::Client
