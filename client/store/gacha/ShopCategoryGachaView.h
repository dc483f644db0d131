/*
 * Splits the gacha stall into a presenter that supplies the gachas and a view that builds their
 * tiles. Initialize passes the view to Setup, which calls back AddProduct once per gacha.
 * Construct has to come first, as both steps go through pointers it sets.
 */
#pragma once
#include "client/store/gacha/ShopProductGachaView.h"
#include "client/store/shop/ShopCategoryView.h"

namespace Korvane::Client {

struct IShopCategoryGachaView {
    virtual ~IShopCategoryGachaView() = default;
    virtual void AddProduct(std::shared_ptr<GachaModel> gacha) = 0;
};

class ShopCategoryGachaPresenter {
public:
    explicit ShopCategoryGachaPresenter(const GachaService& gachaService) : _gachaService(gachaService) {}
    // Keeps nothing of the view, so a second call would add the tiles again.
    void Setup(IShopCategoryGachaView& view) const;

private:
    const GachaService& _gachaService;
};

/// The stall with one tile for each gacha.
class ShopCategoryGachaView : public ShopCategoryView, public IShopCategoryGachaView {
public:
    void Construct(std::shared_ptr<ShopCategoryGachaPresenter> presenter,
                   const ShopProductGachaViewFactory& productFactory);
    void Initialize() override { _presenter->Setup(*this); }
    void AddProduct(std::shared_ptr<GachaModel> gacha) override;
    BOOST_DESCRIBE_CLASS(ShopCategoryGachaView, (ShopCategoryView), (), (), ())

private:
    std::shared_ptr<ShopCategoryGachaPresenter> _presenter;
    // Not owned; null until Construct.
    const ShopProductGachaViewFactory* _productFactory = nullptr;
};

} // namespace Korvane::Client
