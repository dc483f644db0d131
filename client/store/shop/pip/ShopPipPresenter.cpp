#include "client/store/shop/pip/ShopPipPresenter.h"
#include "client/services/payment/PaymentService.h"
#include "client/store/shop/pip/ShopOfferPreferencesAdapter.h"

namespace Korvane::Client {

void ShopPipPresenter::Initialize(Ref<IPipView> view) {
    View = std::move(view);
    _shopClosed.emplace(_signalBus, [this](const auto&) { UpdateStatus(); });
    UpdateStatus();
}

Task<> ShopPipPresenter::ReadGiftStates() {
    const auto update = [this] { UpdateStatus(); };
    try {
        const auto [states, nextUnlockTime] = co_await _dailyGiftService.GetGiftStates();
        _hasCollectableGift = std::ranges::count(states, DailyGiftState::Collectable) > 0;
        PipPresenterBase::UpdateStatus();
        _scheduler->ScheduleDailyGiftUpdate(nextUnlockTime, update);
    } catch (...) {
        LogFailure("[ShopPipPresenter] The gifts could not be read", std::current_exception());
        _scheduler->ScheduleRetry(update);
    }
}

bool ShopPipPresenter::ShouldEnablePip() {
    const auto seen = _preferences.GetSeenShopOfferIds();
    return std::ranges::any_of(_billing.GetProducts(), [&](const Billing::IProduct& product) {
        return GetCategory(product) == ProductCategory::Offer && !std::ranges::count(seen, product.VirtualProductId);
    });
}

} // namespace Korvane::Client
