#include "client/store/gifts/ShopDailyGiftCategoryView.h"
#include "client/store/shop/ShopFeedback.h"

namespace Korvane::Client {

void ShopDailyGiftCategoryView::Construct(std::shared_ptr<ShopDailyGiftCategoryPresenter> presenter,
                                          const ShopDailyGiftProductViewFactory& productFactory) {
    _presenter = std::move(presenter);
    _productFactory = &productFactory;
}

ShopDailyGiftProductView& ShopDailyGiftCategoryView::AddProduct() {
    auto& tile = _productFactory->Create(*ContentRoot);
    PopIn(tile.object());
    return tile;
}

} // namespace Korvane::Client
