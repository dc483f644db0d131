#pragma once
#include "client/services/shop/ShopScreenState.h"

namespace Korvane::Client {

/// The shop, as the buttons outside it see it.
class IShopCategories {
public:
    virtual ~IShopCategories() = default;
    /// Scrolls to the first category shown if this one is hidden.
    virtual void ScrollToCategory(ShopCategoryId categoryId) = 0;
};

} // namespace Korvane::Client
