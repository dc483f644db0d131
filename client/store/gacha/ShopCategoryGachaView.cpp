/*
 * Fills the gacha stall: the presenter walks the service's gachas and hands each to the view,
 * which creates a tile under ContentRoot and pops it in.
 */
#include "client/store/gacha/ShopCategoryGachaView.h"
#include "client/store/shop/ShopFeedback.h"

namespace Korvane::Client {

void ShopCategoryGachaPresenter::Setup(IShopCategoryGachaView& view) const {
    for (const auto& gacha : _gachaService.GetAll()) view.AddProduct(gacha);
}

void ShopCategoryGachaView::Construct(std::shared_ptr<ShopCategoryGachaPresenter> presenter,
                                      const ShopProductGachaViewFactory& productFactory) {
    _presenter = std::move(presenter);
    // Kept as a plain pointer, so the factory must outlive the view.
    _productFactory = &productFactory;
}

void ShopCategoryGachaView::AddProduct(std::shared_ptr<GachaModel> gacha) {
    PopIn(_productFactory->Create(*ContentRoot, std::move(gacha)).object());
}

} // namespace Korvane::Client
