#pragma once
#include "client/foundation/messages/TemporaryListeners.h"
#include "client/services/battlepass/BattlePassService.h"
#include "client/widgets/indicators/PipPresenterBase.h"
#include "client/widgets/indicators/PipView.h"

namespace Korvane::Client {

/// Lights the pass button's pip while a reward can be claimed.
class BattlePassPipPresenter : public PipPresenterBase {
public:
    BattlePassPipPresenter(BattlePassService& battlePassService, ISignalBusAdapter& signalBus,
                           const FtueService& ftueService)
        : PipPresenterBase(ftueService), _battlePassService(battlePassService), _signalBus(signalBus) {}
    void Initialize(Ref<IPipView> view);

private:
    bool ShouldEnablePip() override;

    BattlePassService& _battlePassService;
    ISignalBusAdapter& _signalBus;
    Subscription _starsReceived;
    std::optional<TemporarySignalListener<BattlePassClosedSignal>> _dialogClosed;
};

class BattlePassPipView : public PipView {
public:
    void Construct(std::shared_ptr<BattlePassPipPresenter> presenter) { _presenter = std::move(presenter); }
    BOOST_DESCRIBE_CLASS(BattlePassPipView, (PipView), (), (), ())

private:
    void Started() override { _presenter->Initialize({*this, *this}); }
    /// The pass may have been bought in the shop meanwhile.
    void Enabled() override {
        if (_presenter) _presenter->UpdateStatus();
    }

    std::shared_ptr<BattlePassPipPresenter> _presenter;
};

} // namespace Korvane::Client
