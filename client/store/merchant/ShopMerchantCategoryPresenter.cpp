/*
 * Runs a merchant's stall: loads the stock, sells items, refreshes the stock for a price and reads
 * it again when its restock time has passed. New stock goes through SetStock, which stores it and
 * redraws the view, while a balance change only redraws. Taps hold _isBusy until they are
 * finished, and the tick starts no reload during that time. Background reads are kept in _reload,
 * so that a purchase or refresh can wait for one instead of asking twice.
 */
#include "client/store/merchant/ShopMerchantCategoryPresenter.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/screens/UiId.h"
#include "client/foundation/text/Presentation.h"
#include "client/foundation/time/IDateTimeService.h"
#include "client/services/time/ITimekeeperAdapter.h"
#include "client/store/merchant/ShopMerchantCategoryItemRefresher.h"
#include "client/store/merchant/confirmation/ShopMerchantPurchaseConfirmationDialogView.h"
#include "client/store/shop/ShopFeedback.h"
#include "common/checks/Checks.h"
#include "common/tasks/ScopedFlag.h"
#include "common/tasks/Waits.h"

namespace Korvane::Client {

Task<> ShopMerchantCategoryPresenter::Setup(Ref<IShopMerchantCategoryView> view, std::string resourceId) {
    _view = view;
    auto stock = co_await _merchantService.GetByResourceIdAsync(VerifyNotEmpty(resourceId, "resourceId"));
    // The view may have gone away during the wait, so it is tested again after the co_await.
    if (!_view) co_return;
    _merchant = VerifyNotNull(_merchantService.GetMerchant(stock.MerchantId), "merchant");
    _view->SetMerchant(_merchant->Name, _merchant->Description);
    _view->SetRefreshButton(_resourceFacade.Get(_merchant->RefreshResourceId).Blueprint->IconAssetPath,
                            ToPresentation(_merchant->RefreshCost));
    // Subscribed only now because ShowStock dereferences _merchant.
    _balanceChanged.emplace(_signalBus, [this](const auto&) { ShowStock(); });
    SetStock(std::move(stock));
}

// ---- buying

std::shared_ptr<PlayerMerchantItem> ShopMerchantCategoryPresenter::FindItemOnSale(const Guid& itemId) const {
    // Before Setup has loaded the stock this list is empty, so a tap finds nothing and ends there.
    for (const auto& item : _playerMerchant.Items)
        if (item->Id == itemId && !item->Consumed) return item;
    return nullptr;
}

Task<> ShopMerchantCategoryPresenter::OnProductViewClicked(Guid itemId) {
    const auto item = FindItemOnSale(itemId);
    if (!item || _isBusy) co_return;
    const ScopedFlag busy(_isBusy);

    // Saves the player a pointless dialog. PurchaseAsync checks again, since the balance can
    // change while the dialog is open.
    if (!_resourceFacade.CanWithdraw(_merchant->CurrencyResourceId, _merchantService.GetPrice(*item, *_merchant)))
        co_return _view->ShowNotEnoughResourcesToBuyMessage(NotEnoughResourcesMessage, itemId);
    // The local shared_ptr keeps the item alive if a reload replaces the stock during the dialog.
    if (!co_await ShowConfirmationDialog(*item)) co_return;

    // Without a spinner nothing is bought; otherwise it stays in scope until Buy has ended.
    if (const auto spinner = co_await ShowSpinnerIfOnline(_connection, _uiService)) co_await Buy(itemId);
}

Task<bool> ShopMerchantCategoryPresenter::ShowConfirmationDialog(const PlayerMerchantItem& item) const {
    return _uiService
        .CreateAndShow<ShopMerchantPurchaseConfirmationDialogView>(UiId::PurchaseConfirmationMerchantDialog)
        .ShowAsync(item.ResourceQuantity, _merchant->CurrencyResourceId, _merchantService.GetPrice(item, *_merchant));
}

Task<> ShopMerchantCategoryPresenter::Buy(Guid itemId) {
    co_await RestockIfDue();
    // Looked up again by id, because the stock may have been replaced since the tap. An item that
    // is gone or already sold is not paid for.
    const auto item = FindItemOnSale(itemId);
    if (!item) {
        if (_view) _view->ShowStockChangedMessage();
        co_return;
    }
    const auto result = co_await _merchantService.PurchaseAsync(item, _merchant);
    if (!result) {
        if (_view) _view->ShowNotEnoughResourcesToBuyMessage(NotEnoughResourcesMessage, itemId);
        co_return;
    }
    AcknowledgePurchase({item->ResourceQuantity});
    // The stock is drawn before the animation, so PlayPurchased acts on a tile that is already up
    // to date.
    SetStock(result->Merchant);
    if (_view) _view->PlayPurchased(itemId);
    // Kept in _reload so that a following tap can wait for it in RestockIfDue.
    _reload = Reload();
}

// Dereferences _merchant, so it may be called only once the stock is loaded.
bool ShopMerchantCategoryPresenter::CanAffordRefresh() const {
    return _resourceFacade.CanWithdraw(_merchant->RefreshResourceId, _merchant->RefreshCost);
}

Task<> ShopMerchantCategoryPresenter::OnRefreshButtonClicked() {
    if (!_merchant || _isBusy) co_return;
    const ScopedFlag busy(_isBusy);
    if (!CanAffordRefresh()) co_return _view->ShowNotEnoughResourcesToRefreshMessage(NotEnoughResourcesMessage);

    auto spinner = co_await ShowSpinnerIfOnline(_connection, _uiService);
    // If the restock was due, the player has just received new stock without paying, so the paid
    // refresh is dropped.
    if (!spinner || co_await RestockIfDue()) co_return;
    try {
        SetStock((co_await _merchantService.Refresh(_merchant->Id)).Merchant);
    } catch (...) {
        co_return LogFailure("Error while trying to refresh merchant", std::current_exception());
    }
    PlayPurchaseSound();
    _reload = Reload();
    // The spinner goes before the delay, but the busy flag stays set, so taps are still ignored
    // during the pause.
    spinner.reset();
    co_await RealTimeDelay(RepeatPurchaseDelay);
}

// ---- the stock

void ShopMerchantCategoryPresenter::OnUpdateTick() {
    if (!_merchant) return;
    _time += _timekeeper.GetDefaultClock().deltaTime;
    if (_time <= RefreshTimeThreshold) return;
    _time = 0;
    ShowRestockTime();
    // A failed reload leaves RestockAfter in the past, so the next try follows after another
    // threshold of about 30 seconds.
    if (!_isBusy && IsRestockDue() && (!_reload || _reload->done())) _reload = Reload();
}

bool ShopMerchantCategoryPresenter::IsRestockDue() const {
    return _dateTimeService.CurrentUtcTime() >= _playerMerchant.RestockAfter;
}

Task<bool> ShopMerchantCategoryPresenter::RestockIfDue() {
    if (!IsRestockDue()) co_return false;
    if (const auto running = _reload) co_await *running;
    // Tested again because the awaited reload may have brought the new stock already; then no
    // second request is needed. A failure here reaches the caller, unlike one in Reload, so no
    // purchase follows on an outdated stock.
    if (IsRestockDue()) SetStock(co_await _merchantService.GetByResourceIdAsync(_merchant->CurrencyResourceId));
    co_return true;
}

Task<> ShopMerchantCategoryPresenter::Reload() {
    try {
        SetStock(co_await _merchantService.GetInBackground(_merchant->CurrencyResourceId));
    } catch (...) {
        LogFailure("[ShopMerchantCategoryPresenter] The stock could not be read", std::current_exception());
    }
}

void ShopMerchantCategoryPresenter::SetStock(PlayerMerchant stock) {
    // Stored even if the view is gone; the two calls below check for that themselves.
    _playerMerchant = std::move(stock);
    ShowStock();
    ShowRestockTime();
}

void ShopMerchantCategoryPresenter::ShowStock() const {
    if (!_view) return;
    _itemRefresher.UpdateMerchantItems(*_view, _playerMerchant, *_merchant);
    _view->UpdateRefreshButtonAvailability(CanAffordRefresh());
}

void ShopMerchantCategoryPresenter::ShowRestockTime() const {
    if (_view) _view->SetRefreshTime(ToCountdown(_playerMerchant.RestockAfter - _dateTimeService.CurrentUtcTime()));
}

} // namespace Korvane::Client
