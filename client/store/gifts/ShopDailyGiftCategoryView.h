/*
 * Binds the presenter of the gift row to the scene. Initialize hands it the view, Updated forwards
 * the ticks that drive its countdowns and requests, and the presenter calls back with tiles, label
 * and time. Construct must run before both, as they go through _presenter.
 */
#pragma once
#include "client/store/gifts/ShopDailyGiftCategoryPresenter.h"
#include "client/store/shop/ShopCategoryView.h"

namespace Korvane::Client {

/// The stall with the day's gifts.
class ShopDailyGiftCategoryView : public ShopCategoryView, public IShopDailyGiftCategoryView {
public:
    void Construct(std::shared_ptr<ShopDailyGiftCategoryPresenter> presenter,
                   const ShopDailyGiftProductViewFactory& productFactory);
    // The presenter tests this Ref again after waiting for an answer, and drops the answer if the
    // view is gone.
    void Initialize() override { _presenter->Initialize({*this, *this}); }

    void SetAllCollectedLabel(bool enabled) override { _allCollectedLabel->SetActive(enabled); }
    void SetTime(const std::string& time) override { _refreshTimer->text = time; }
    ShopDailyGiftProductView& AddProduct(const Model::DailyGift& gift, int index) override;
    BOOST_DESCRIBE_CLASS(ShopDailyGiftCategoryView, (ShopCategoryView), (), (), (_allCollectedLabel, _refreshTimer))

private:
    void Updated() override { _presenter->OnUpdateTick(); }

    std::shared_ptr<ShopDailyGiftCategoryPresenter> _presenter;
    // Null until Construct, and needed by the first AddProduct.
    const ShopDailyGiftProductViewFactory* _productFactory = nullptr;
    Ref<SceneObject> _allCollectedLabel;
    Ref<Label> _refreshTimer;
};

} // namespace Korvane::Client
