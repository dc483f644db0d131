/*
 * Loads the store's products into the shop view and runs a purchase when a tile is tapped. Loading
 * sorts the products by price and hands them to the view one by one, each with a click handler
 * that leads back to the purchase code. A purchase may ask for confirmation, goes to the payment
 * service and then refreshes the tile. The view can be destroyed during a wait, so `_view` is
 * checked again before it is used after one.
 */
#include "client/store/shop/ShopScreenPresenter.h"
#include "client/foundation/log/ILog.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/screens/UiId.h"
#include "client/foundation/time/IDateTimeService.h"
#include "client/services/battlepass/BattlePassService.h"
#include "client/services/tutorial/FtueService.h"
#include "client/store/battlepass/purchase/BattlePassPurchaseViewLoader.h"
#include "client/store/shop/ShopFeedback.h"
#include "client/store/shop/confirmation/ShopOfferConfirmationDialogView.h"
#include "client/store/shop/pip/ShopOfferPreferencesAdapter.h"
#include "client/widgets/messages/TextMessage.h"
#include "common/tasks/ScopedFlag.h"
#include "common/tasks/Waits.h"
#include <fmt/format.h>

namespace Korvane::Client {

// A new kind of product needs a case here: without one `AddProduct` logs it and gives it no tile.
std::optional<ShopCategoryId> ToShopCategory(ProductCategory category) {
    switch (category) {
    case ProductCategory::GemPack:
        return ShopCategoryId::Resources;
    case ProductCategory::Offer:
        return ShopCategoryId::Offers;
    case ProductCategory::Chest:
        return ShopCategoryId::Gacha;
    case ProductCategory::BattlePass:
        return ShopCategoryId::BattlePass;
    default:
        return std::nullopt;
    }
}

// ---- loading

Task<bool> ShopScreenPresenter::InitializeAsync(Ref<IShopScreenView> view, std::vector<IProduct> additionalProducts) {
    _view = view;
    _view->SetRootEnabled(false);
    const auto products = co_await PrepareProducts(std::move(additionalProducts));
    if (!_view) co_return false;

    _view->SetRootEnabled(true);
    // Asked only now, as categories appear with their products. The bar comes after the layout
    // because it slides in by its own height.
    _view->SetEmptyShopInfoEnabled(!_view->HasCategoryActive());
    _view->RebuildLayout();
    _view->ShowNavigationButtonBar();
    MarkOffersAsSeen(products);
    co_return true;
}

Task<std::vector<IProduct>> ShopScreenPresenter::PrepareProducts(std::vector<IProduct> additionalProducts) {
    std::optional<UiBaseDisplay> spinner;
    // Shows a spinner only if none is up; it stays until the last tile is added.
    if (!_uiService.GetById(UiId::SpinnerOverlay)) spinner.emplace(UiId::SpinnerOverlay);
    auto products = co_await _paymentService.GetProductsAsync();
    products.insert(products.end(), additionalProducts.begin(), additionalProducts.end());
    co_await AddProducts(products);
    co_return products;
}

Task<> ShopScreenPresenter::AddProducts(std::vector<IProduct> products) {
    // Cheapest first: prices 30, 10, 10 become 10, 10, 30, and the two equal ones keep the order
    // in which they were listed.
    std::ranges::stable_sort(products, {}, &IProduct::PriceAmountMicros);
    for (const auto& product : products) {
        if (!_view) co_return;
        AddProduct(product);
        co_await NextFrame();
    }
}

void ShopScreenPresenter::AddProduct(const IProduct& product) {
    const auto category = ToShopCategory(product.Category);
    // Gem packs and chests must have an amount. A product that lacks it is logged and skipped, and
    // the rest still load.
    const bool needsAmount = category == ShopCategoryId::Resources || category == ShopCategoryId::Gacha;
    if (!category || (needsAmount && !product.Amount))
        return Log::Instance().Error(
            fmt::format("{0} was not implemented: {1}", "ProductCategory", NameOf(product.Category)));
    if (category == ShopCategoryId::BattlePass && !_battlePassService.IsForSale()) return;
    _view->AddProductToCategory(*category, product, [this](const IProduct& tapped) { PurchaseProductAsync(tapped); });
}

void ShopScreenPresenter::MarkOffersAsSeen(const std::vector<IProduct>& products) const {
    if (!_ftueService.IsFtueDone()) return;
    std::vector<Guid> offerIds;
    for (const auto& product : products)
        if (product.Category == ProductCategory::Offer) offerIds.push_back(product.Id);
    _preferences.SaveSeenShopOfferIds(offerIds);
}

// ---- buying

Task<> ShopScreenPresenter::PurchaseProductAsync(IProduct product) {
    // Taps are dropped while a purchase runs. The flag covers the dialog, the payment and the
    // delay after it, and every exit clears it.
    if (product.IsFtueProduct || _isPurchasing) co_return;
    const ScopedFlag purchasing(_isPurchasing);

    if (product.Category == ProductCategory::BattlePass) co_return co_await TryActivateBattlePass();
    if (product.Category == ProductCategory::Offer) {
        auto& dialog = _uiService.CreateAndShow<ShopOfferConfirmationDialogView>(UiId::PurchaseConfirmationDialog);
        if (!co_await dialog.ShowAsync(product)) co_return;
        // Checked after the dialog, which may stay open past the expiry; an offer that expires at
        // this very moment has ended too.
        if (product.ExpiryDate && *product.ExpiryDate <= _dateTimeService.CurrentUtcTime())
            co_return ShowTextMessage(*_uiService.Current(), "This offer has just ended.");
    }
    co_await Buy(product);
    co_await RealTimeDelay(RepeatPurchaseDelay);
}

Task<> ShopScreenPresenter::Buy(IProduct product) {
    using Vantor::PurchaseStatus;
    std::optional<UiBaseDisplay> spinner(UiId::ShortSpinnerOverlay);
    const auto status = co_await _paymentService.PurchaseProductAsync(product.Id);
    // A canceled purchase shows no error and, like a successful one, goes on to refresh the tile.
    if (status != PurchaseStatus::Succeeded && status != PurchaseStatus::Canceled) {
        spinner.reset(); // or the message would close with it
        co_return ShowNetworkErrorPopup(_uiService);
    }
    if (status == PurchaseStatus::Succeeded) AcknowledgePurchase(product);

    const auto products = co_await _paymentService.GetProductsAsync();
    // A product that is no longer listed keeps its tile as it was.
    const auto current = std::ranges::find(products, product.Id, &IProduct::Id);
    if (_view && current != products.end()) _view->UpdateProduct(*current);
}

Task<> ShopScreenPresenter::TryActivateBattlePass() {
    if (!co_await _battlePassPurchaseViewLoader.TryActivateBattlePass() || !_view) co_return;
    // Once activated, the pass leaves the shop with its whole category, so the others need a new
    // layout.
    _view->DestroyProductsInCategory(ProductCategory::BattlePass, ShopCategoryId::BattlePass);
    _view->RebuildLayout();
}

} // namespace Korvane::Client
