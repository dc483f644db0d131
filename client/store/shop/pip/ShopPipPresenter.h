#pragma once
#include "client/foundation/messages/TemporaryListeners.h"
#include "client/services/shop/ShopScreenState.h"
#include "client/store/shop/pip/DailyGiftPipScheduler.h"
#include "client/widgets/indicators/PipPresenterBase.h"
#include "client/widgets/indicators/PipView.h"

namespace Korvane::Client {

class IBillingAdapter;
class IShopOfferPreferencesAdapter;

/// The shop button's badge: a banner while a gift can be collected, else a pip while there is an unseen offer.
class ShopPipPresenter : public PipPresenterBase, public std::enable_shared_from_this<ShopPipPresenter> {
public:
    ShopPipPresenter(IBillingAdapter& billing, const IShopOfferPreferencesAdapter& preferences,
                     ISignalBusAdapter& signalBus, IDailyGiftService& dailyGiftService,
                     std::shared_ptr<DailyGiftPipScheduler> scheduler, const FtueService& ftueService)
        : PipPresenterBase(ftueService), _billing(billing), _preferences(preferences), _signalBus(signalBus),
          _dailyGiftService(dailyGiftService), _scheduler(std::move(scheduler)) {}

    void Initialize(Ref<IPipView> view);
    /// The badge changes when the gateway has answered.
    void UpdateStatus() override { ReadGiftStates(); }

private:
    Task<> ReadGiftStates();
    bool ShouldEnablePip() override;
    bool ShouldEnableBanner() override { return _hasCollectableGift; }

    IBillingAdapter& _billing;
    const IShopOfferPreferencesAdapter& _preferences;
    ISignalBusAdapter& _signalBus;
    IDailyGiftService& _dailyGiftService;
    const std::shared_ptr<DailyGiftPipScheduler> _scheduler;
    std::optional<TemporarySignalListener<ShopClosedSignal>> _shopClosed;
    bool _hasCollectableGift = false;
};

class ShopPipView : public PipView {
public:
    void Construct(std::shared_ptr<ShopPipPresenter> presenter) { _presenter = std::move(presenter); }
    BOOST_DESCRIBE_CLASS(ShopPipView, (PipView), (), (), ())

private:
    void Started() override { _presenter->Initialize({*this, *this}); }

    std::shared_ptr<ShopPipPresenter> _presenter;
};

} // namespace Korvane::Client
