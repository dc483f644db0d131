/*
 * Declares the pip's presenter and the view that owns it. The view passes itself to the presenter
 * on start, and the presenter then asks the quest service whether anything can be claimed.
 * Construction must come before the start.
 */
#pragma once
#include "client/foundation/messages/SignalSubscriptions.h"
#include "client/services/quests/DailyQuestService.h"
#include "client/widgets/indicators/PipPresenterBase.h"
#include "client/widgets/indicators/PipView.h"

namespace Korvane::Client {

/// Lights the pip while any quest can be claimed.
class DailyQuestPipPresenter : public PipPresenterBase {
public:
    DailyQuestPipPresenter(const FtueService& ftue, DailyQuestService& quests, ISignalBusAdapter& signalBus)
        : PipPresenterBase(ftue), _dailyQuestService(quests), _signals(signalBus) {}
    void Initialize(Ref<IPipView> view);

private:
    bool ShouldEnablePip() override;
    DailyQuestService& _dailyQuestService;
    // The callbacks capture the presenter, so the subscriptions are members and end with it.
    SignalSubscriptions _signals;
    Subscription _statusUpdated;
};

class DailyQuestPipView : public PipView {
public:
    void Construct(std::shared_ptr<DailyQuestPipPresenter> presenter) { _presenter = std::move(presenter); }
    BOOST_DESCRIBE_CLASS(DailyQuestPipView, (PipView), (), (), ())

private:
    void Started() override { _presenter->Initialize(*this); }
    // Releases the view's share of the presenter; if it was the last, the subscriptions end too.
    void Destroyed() override { _presenter.reset(); }
    std::shared_ptr<DailyQuestPipPresenter> _presenter;
};

} // namespace Korvane::Client
