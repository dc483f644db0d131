/*
 * Creates the gift tiles: AddProduct puts one under ContentRoot and returns it, so that the
 * presenter can keep it and listen for its claim.
 */
#include "client/store/gifts/ShopDailyGiftCategoryView.h"
#include "client/store/shop/ShopFeedback.h"

namespace Korvane::Client {

void ShopDailyGiftCategoryView::Construct(std::shared_ptr<ShopDailyGiftCategoryPresenter> presenter,
                                          const ShopDailyGiftProductViewFactory& productFactory) {
    _presenter = std::move(presenter);
    // Not owned, so it must outlive the view.
    _productFactory = &productFactory;
}

ShopDailyGiftProductView& ShopDailyGiftCategoryView::AddProduct(const Model::DailyGift& gift, int index) {
    auto& tile = _productFactory->Create(*ContentRoot, gift, index);
    PopIn(tile.object());
    return tile;
}

} // namespace Korvane::Client
