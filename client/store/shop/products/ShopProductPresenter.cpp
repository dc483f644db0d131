#include "client/store/shop/products/ShopProductPresenter.h"
#include "client/foundation/time/IDateTimeService.h"
#include "client/services/battlepass/BattlePassService.h"

namespace Korvane::Client {

void ShopProductPresenter::Initialize(IShopProductView& view, IProduct product) {
    _view = &view;
    _product = std::move(product);
    ShowProduct();
}

void ShopProductPresenter::UpdateProduct(IProduct product) {
    const bool isLast = !IsSoldOut(_product) && IsSoldOut(product);
    _product = std::move(product);
    ShowProduct();
    if (isLast) _view->PlaySoldOut();
}

void ShopProductPresenter::ShowProduct() {
    _view->SetIcon(_product.Icon);
    if (_product.Category != ProductCategory::BattlePass)
        _view->SetTitle(_product.Name);
    else if (const auto pass = _battlePassService.GetCurrentBattlePass())
        _view->SetTitle(pass->Name);
    _view->SetPrice(_product.LocalizedPrice);
    if (_product.Amount) _view->SetAmount(*_product.Amount);
    if (HasPurchaseCap(_product)) _view->SetPurchaseCap(GetNumRemainingPurchases(_product), *_product.PurchaseCap);
    Update();
}

void ShopProductPresenter::Update() {
    if (!_view) return; // the tile is shown alone
    using namespace std::chrono;
    bool hasExpired = false;
    if (_product.ExpiryDate) {
        const auto remaining = std::max(*_product.ExpiryDate - _dateTimeService.CurrentUtcTime(), TimeSpan(0));
        _view->SetExpiry(int(remaining / days(1)), int(remaining / hours(1) % 24), int(remaining / minutes(1) % 60));
        hasExpired = remaining == TimeSpan(0);
    }
    _view->SetPurchasable(!hasExpired && !IsSoldOut(_product));
}

} // namespace Korvane::Client
