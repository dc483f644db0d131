#include "client/store/gifts/ShopDailyGiftCategoryView.h"
#include "client/store/shop/ShopFeedback.h"
#include "engine/assets/DiContainerAdapter.h"

namespace Korvane::Client {

void ShopDailyGiftCategoryView::Construct(std::shared_ptr<ShopDailyGiftCategoryPresenter> presenter,
                                          const IDiContainerAdapter& diContainerAdapter) {
    _presenter = std::move(presenter);
    _diContainerAdapter = &diContainerAdapter;
}

ShopDailyGiftProductView& ShopDailyGiftCategoryView::AddProduct() {
    auto& tile = _diContainerAdapter->InstantiateTemplateResourceForComponent<ShopDailyGiftProductView>(
        ShopDailyGiftProductView::ResourcePath, ContentRoot);
    PopIn(tile.object());
    return tile;
}

} // namespace Korvane::Client
