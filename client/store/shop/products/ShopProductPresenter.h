#pragma once
#include "client/services/payment/PaymentService.h"

namespace Korvane::Client {

class BattlePassService;
class IDateTimeService;

struct IShopProductView {
    virtual ~IShopProductView() = default;
    virtual void SetPurchasable(bool isPurchasable) = 0;
    virtual void SetTitle(const std::string& title) = 0;
    virtual void SetAmount(std::uint32_t amount) = 0;
    virtual void SetPrice(const std::string& localizedPrice) = 0;
    virtual void SetIcon(const std::string& icon) = 0;
    virtual void SetExpiry(int days, int hours, int minutes) = 0;
    virtual void SetPurchaseCap(int purchasesLeft, int purchaseCap) = 0;
    /// The last one has just been bought.
    virtual void PlaySoldOut() = 0;
};

/// Shows a store product on its tile. The view owns it.
class ShopProductPresenter {
public:
    ShopProductPresenter(const IDateTimeService& dateTimeService, const BattlePassService& battlePassService)
        : _dateTimeService(dateTimeService), _battlePassService(battlePassService) {}

    const IProduct& Product() const { return _product; }
    void Initialize(IShopProductView& view, IProduct product);
    void UpdateProduct(IProduct product);
    /// Refreshes the remaining time and the availability. Call it every frame.
    void Update();

private:
    void ShowProduct();

    const IDateTimeService& _dateTimeService;
    const BattlePassService& _battlePassService;
    IShopProductView* _view = nullptr;
    IProduct _product;
};

} // namespace Korvane::Client
